#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "client/carts/PathFollower.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {

class Animator;
class CartRow;
class Warp;

// What the player's cart and a visitor's share: the parts that a model needs to drive, a route of warps and a goal, and
// the way into and out of the ground. Add either to a cart's model and call its Init before anything else.
class CartBase : public Component {
 public:
  Vec3 GetPosition() const { return object().position(); }
  Object& GetTransform() const { return object(); }
  float GetRadius() const;  // of its capsule, as large as it stands on the map
  float GetHeight() const;
  NavAgent& GetAgent() const { return *agent_; }

  void SetPosition(Vec3 position);
  // Onto the navigation mesh. False, and it stays, where none is near.
  bool SetPositionOnTerrain();
  void LookAt(Vec3 position);
  void RideDriver(std::string_view driverName);
  void StayBelow();  // out of sight under the ground, until it appears

  // The places of the warps to enter on the cheapest way there, then the position. Empty where there is no way.
  std::vector<Vec3> FindRoute(Vec3 position) const;
  bool IsReachablePosition(Vec3 position) const { return !FindRoute(position).empty(); }

  void Move(std::vector<Vec3> destinationList);
  void MoveToNextPartialDestination();
  void Resume();
  // None before it has had a route.
  std::optional<Vec3> GetPartialDestination() const;
  std::optional<Vec3> GetDestination() const;

  // For the warps.
  bool IsHeadingInto(const Warp& warp) const;
  void JumpTo(const Warp& exit);
  // It touches a warp. If that is where its jump ends, it drives on.
  void Reach(const Warp& warp);

 protected:
  // Sizes the model and gives it its driving parts.
  void Equip(const CartRow& row, std::string_view tag, float size, float speed);
  std::optional<Vec3> NearestGround(Vec3 position, float radius) const;

  void Drive();  // to the partial destination
  void Halt();
  // Once a frame while it drives. It has arrived only at the end of its route, or at a warp that doesn't take it.
  PathFollower::Progress FollowRoute();

  // Only the model moves, so the cart's own place holds throughout. Either cuts the other short.
  void Rise(Action<> onUp);
  void Sink(Action<> onGone);

  virtual bool IsDriving() const = 0;
  virtual void EnterMove() = 0;
  virtual void EnterIdle() = 0;
  virtual void OnJumped() {}

  Ref<Animator> animator_;

 private:
  bool IsOnLastLeg() const { return leg_ + 1 >= route_.size(); }
  bool IsGoalTaken() const;
  void Lift(std::string_view effectPath, float toHeight, Ease ease, Action<> onEnd);
  void ShowShadow(bool isShown);

  Ref<NavAgent> agent_;
  Ref<Object> model_, liftEffect_;
  float driverScale_ = 1;
  TweenHandle lift_;

  std::vector<Vec3> route_;
  std::size_t leg_ = 0;
  Handle jumpsTo_;  // a warp, from the jump until the cart touches it
};

}  // namespace talvora
