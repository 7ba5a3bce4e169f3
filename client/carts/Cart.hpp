#pragma once

#include "client/carts/CartBase.hpp"
#include "client/carts/MapDisplay.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"

namespace talvora {

class Effect;

// The cart that the player drives on a world map or in a dungeon. It tells the server where it stops.
class Cart : public CartBase, public IPlayerCart {
 public:
  enum class Location : std::int32_t { MyVillage, World };

  // The one that was initialised last, shown or not. Null where there is none.
  static Cart* Instance();

  // By its row of the carts.
  void Init(std::int32_t id, Location location);
  void Free();
  void SetNormalMode() { object().setActive(true); }
  void SetBattleMode();

  std::int32_t GetId() const { return id_; }
  float GetSight() const { return sight_; }  // how far from it things show their icons
  State GetState() const override { return state_; }
  bool IsRisingOrSinking() const { return state_ == State::Appear || state_ == State::Disappear; }
  Vec3 GetPosition() const override { return CartBase::GetPosition(); }
  float GetHeading() const override { return yawOf(object().forward()); }
  std::optional<Vec3> GetDestination() const override;  // none unless it drives

  // `positionUpdate`: the place is stored and told to the server.
  void SetPositionOnTerrain(bool positionUpdate);
  void Stop(bool positionUpdate);

  // To the ground nearest to the point, or before the cloud that covers it. False while it rises or sinks, and where no
  // way leads there, which it tells the player.
  bool Move(Vec3 destination);
  void Move(float normalizedX, float normalizedZ) override;
  void MoveBeside(Vec3 thing) override;
  using CartBase::Move;
  void Pause() { SetState(State::Idle); }  // keeps the route for Resume
  // Runs once, at the next arrival.
  void SetStopCallback(Action<> stopCallback) { stopCallback_ = std::move(stopCallback); }

  void SetState(State state);
  void Appear() { SetState(State::Appear); }
  void Disappear(Action<> onGone) override;
  void Park();
  void Select();  // a little hop, in any state
  void SetSkipUIMainShowHide(bool skip) override { skip ? display_.Take() : display_.GiveBack(); }

  // By the player's buff. It begins and ends with that by itself.
  void BoostOn();
  void BoostOff();
  bool IsBoostOn() const { return isBoostOn_; }

  // The camera glides to where it is now.
  void CallCamera() const { CallCameraTo(GetPosition()); }
  void CallCameraAhead() const override { CallCameraTo(GetDestination().value_or(GetPosition())); }

  void onUpdate() override;

 private:
  bool IsDriving() const override { return state_ == State::Move; }
  void EnterMove() override { SetState(State::Move); }
  void EnterIdle() override { Stop(false); }
  void OnJumped() override;

  std::vector<Vec3> FindRouteNear(Vec3 place, float reach) const;
  void CallCameraTo(Vec3 place) const;
  void Stand();
  void Leave();
  void SetAnimatorBool(const char* name, bool value);
  void ReportPosition();
  void ShowDestinationMark();
  void ShowBoostEffect();

  std::int32_t id_ = 0;
  float speed_ = 0, sight_ = 0;
  State state_ = State::Idle;
  bool isBoostOn_ = false;
  MapDisplay display_;
  Action<> stopCallback_, disappearCallback_;
  Ref<Effect> destinationMark_;
  Ref<Object> boostEffect_;
};

}  // namespace talvora
