#pragma once

#include "client/carts/CartBase.hpp"

namespace talvora {

// The cart of another player, which comes up where one cloud has been, crosses the map, and sinks where another has
// been. It waits while the player's cart is near, and carries a panel that names its owner.
class FriendCart : public CartBase {
 public:
  static constexpr std::string_view Tag = "FriendCart";
  enum class State : std::int32_t { Appear, Disappear, Idle, Move, Pause };
  struct ClearedBush {
    std::int32_t Id = 0;
    Vec3 Position{0};
  };

  // By its row of the carts. A new visit: it picks two bushes with a way between them, and goes to the first. False
  // where there are no such two.
  bool Init(std::int32_t id, const std::vector<ClearedBush>& bushes);
  // A visit that goes on from where the cart stands. False with fewer than two bushes.
  bool Init(std::int32_t id, const std::vector<ClearedBush>& bushes, std::int32_t appearWorldBushId,
            std::int32_t disappearWorldBushId);
  std::int32_t GetAppearWorldBushId() const { return appearWorldBushId_; }
  std::int32_t GetDisappearWorldBushId() const { return disappearWorldBushId_; }

  State GetState() const { return state_; }
  void Appear() { SetState(State::Appear); }  // and sets off
  void Disappear() { SetState(State::Disappear); }
  void Stop() { SetState(State::Idle); }
  void Pause() { SetState(State::Pause); }
  // To the ground nearest to the point. It stands where no way leads there.
  void Move(Vec3 destination);
  using CartBase::Move;

  // Init does this; so does the map after a battle.
  void ShowPanel();

  // It has sunk and its record says so. Its object goes at the end of this frame.
  Signal<> Gone;

  void onUpdate() override;
  void onLateUpdate() override { PlacePanel(); }
  void onDestroyed() override { ClosePanel(); }

 private:
  bool IsDriving() const override { return state_ == State::Move; }
  void EnterMove() override { SetState(State::Move); }
  void EnterIdle() override { Stop(); }

  bool SetUp(std::int32_t id, const std::vector<ClearedBush>& bushes);
  bool InitAppearDisappearWorldBush(const std::vector<ClearedBush>& bushes);
  Vec3 GroundAt(const ClearedBush& bush) const;
  void SetState(State state);
  void DriveTo(std::optional<Vec3> ground);
  void MoveToDisappearWorldBush();
  void EndVisit();
  void WaitForPlayer();
  void PlacePanel();
  void ClosePanel();

  State state_ = State::Idle;
  std::int32_t appearWorldBushId_ = 0, disappearWorldBushId_ = 0;
  std::optional<ClearedBush> goal_;
  Ref<Object> panel_;
};

}  // namespace talvora
