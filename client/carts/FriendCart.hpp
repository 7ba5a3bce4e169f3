#pragma once

#include "client/carts/CartBase.hpp"

namespace talvora {

// Another player's cart that visits the map. It appears where a cloud was cleared, drives to another cleared cloud and
// disappears there. It stops while the player's cart is near. A panel shows its owner's name.
class FriendCart : public CartBase {
 public:
  static constexpr std::string_view Tag = "FriendCart";
  enum class State : std::int32_t { Appear, Disappear, Idle, Move, Pause };
  struct ClearedBush {
    std::int32_t Id = 0;
    Vec3 Position{0};
  };

  // Starts a new visit, in which the cart drives from one random bush to another. Returns false if no two bushes are
  // connected by a route. `id` identifies a row in the table of carts.
  bool Init(std::int32_t id, const std::vector<ClearedBush>& bushes);
  // Continues an earlier visit. The cart drives on from its current position to the bush where it disappears.
  bool Init(std::int32_t id, const std::vector<ClearedBush>& bushes, std::int32_t appearWorldBushId,
            std::int32_t disappearWorldBushId);
  std::int32_t GetAppearWorldBushId() const { return appearWorldBushId_; }
  std::int32_t GetDisappearWorldBushId() const { return disappearWorldBushId_; }

  State GetState() const { return state_; }
  void Appear() { SetState(State::Appear); }  // afterwards, the cart drives off
  void Disappear() { SetState(State::Disappear); }
  void Stop() { SetState(State::Idle); }
  void Pause() { SetState(State::Pause); }
  // Drives to the ground nearest to `destination`, or stops if there is no route.
  void Move(Vec3 destination);
  using CartBase::Move;

  // Called by Init, and by the map after a battle.
  void ShowPanel();

  // Emitted when the cart has disappeared. Its object is destroyed at the end of the frame.
  Signal<> Gone;

  void onUpdate() override;
  void onLateUpdate() override { UpdatePanelPosition(); }
  void onDestroyed() override { ClosePanel(); }

 private:
  bool IsDriving() const override { return state_ == State::Move; }
  void EnterMove() override { SetState(State::Move); }
  void EnterIdle() override { Stop(); }

  bool SetUp(std::int32_t id, const std::vector<ClearedBush>& bushes);
  bool InitAppearDisappearWorldBush(const std::vector<ClearedBush>& bushes);
  Vec3 FindGroundNear(const ClearedBush& bush) const;
  void SetState(State state);
  void DriveTo(std::optional<Vec3> ground);
  void MoveToDisappearWorldBush();
  void EndVisit();
  void PauseNearPlayer();
  void UpdatePanelPosition();
  void ClosePanel();

  State state_ = State::Idle;
  std::int32_t appearWorldBushId_ = 0, disappearWorldBushId_ = 0;
  std::optional<ClearedBush> goal_;
  Ref<Object> panel_;
};

}  // namespace talvora
