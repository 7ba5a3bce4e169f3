#pragma once

#include "client/carts/CartBase.hpp"
#include "client/carts/MapDisplay.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"

namespace talvora {

class Effect;

// The cart that the player drives on a world map or in a dungeon. Reports its position to the server when it stops.
class Cart : public CartBase, public IPlayerCart {
 public:
  enum class Location : std::int32_t { MyVillage, World };

  // Returns the most recently initialised cart, even if it is hidden. Null if there is none.
  static Cart* Instance();

  // `id` identifies a row in the table of carts.
  void Init(std::int32_t id, Location location);
  void Free();
  void SetNormalMode() { object().setActive(true); }
  void SetBattleMode();

  std::int32_t GetId() const { return id_; }
  float GetSight() const { return sight_; }  // distance within which map objects show their icons
  State GetState() const override { return state_; }
  bool IsRisingOrSinking() const { return state_ == State::Appear || state_ == State::Disappear; }
  Vec3 GetPosition() const override { return CartBase::GetPosition(); }
  float GetHeading() const override { return yawOf(object().forward()); }
  std::optional<Vec3> GetDestination() const override;  // empty unless the cart is driving

  // If `positionUpdate` is true, also stores the cart's position and reports it to the server.
  void SetPositionOnTerrain(bool positionUpdate);
  void Stop(bool positionUpdate);

  // Drives to the ground nearest to `destination`. If a cloud covers the destination, drives to the cloud's edge.
  // Returns false if the cart is rising or sinking. Returns false and shows a message if there is no route.
  bool Move(Vec3 destination);
  void Move(float normalizedX, float normalizedZ) override;
  void MoveBeside(Vec3 thing) override;
  using CartBase::Move;
  void Pause() { SetState(State::Idle); }  // keeps the route for Resume
  // The callback runs once, when the cart next arrives.
  void SetStopCallback(Action<> stopCallback) { stopCallback_ = std::move(stopCallback); }

  void SetState(State state);
  void Appear() { SetState(State::Appear); }
  void Disappear(Action<> onGone) override;
  void Park();
  void Select();  // plays a short hop; the state doesn't change
  void SetSkipUIMainShowHide(bool skip) override { skip ? display_.Suspend() : display_.Resume(); }

  // Called by onUpdate() when the player's speed buff begins or ends.
  void BoostOn();
  void BoostOff();
  bool IsBoostOn() const { return isBoostOn_; }

  void MoveCameraToCart() const { MoveCameraTo(GetPosition()); }
  void MoveCameraToDestination() const override { MoveCameraTo(GetDestination().value_or(GetPosition())); }

  void onUpdate() override;

 private:
  bool IsDriving() const override { return state_ == State::Move; }
  void EnterMove() override { SetState(State::Move); }
  void EnterIdle() override { Stop(false); }
  void OnJumped() override;

  std::vector<Vec3> FindRouteNear(Vec3 place, float reach) const;
  void MoveCameraTo(Vec3 place) const;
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
