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

// Base class of the player's cart and of visiting carts. Drives along routes and through warps, and animates how the
// cart rises from the ground and sinks into it. Add the component to a cart's model, and call Init first.
class CartBase : public Component {
 public:
  Vec3 GetPosition() const { return object().position(); }
  Object& GetTransform() const { return object(); }
  float GetRadius() const;  // radius of the collider, including the cart's scale
  float GetHeight() const;
  NavAgent& GetAgent() const { return *agent_; }

  void SetPosition(Vec3 position);
  // Moves the cart onto the navigation mesh. Returns false and leaves the cart in place if the mesh is too far away.
  bool SetPositionOnTerrain();
  void LookAt(Vec3 position);
  void RideDriver(std::string_view driverName);
  void HideBelowGround();  // hides the cart underground until it rises

  // Returns the cheapest route: the positions of the warps to enter, followed by `position`. Empty if there is no
  // route.
  std::vector<Vec3> FindRoute(Vec3 position) const;
  bool IsReachablePosition(Vec3 position) const { return !FindRoute(position).empty(); }

  void Move(std::vector<Vec3> destinationList);
  void MoveToNextPartialDestination();
  void Resume();
  // The partial destination is the next warp on the route. After the last warp, it is the destination itself. Both
  // functions return nothing if the cart has no route.
  std::optional<Vec3> GetPartialDestination() const;
  std::optional<Vec3> GetDestination() const;

  // Called by warps.
  bool IsHeadingInto(const Warp& warp) const;
  void JumpTo(const Warp& exit);
  // Called when the cart touches a warp. Continues the route if the cart has just jumped to this warp.
  void OnTouchWarp(const Warp& warp);

 protected:
  // Scales the model and adds the components that a cart needs to drive.
  void SetUpModel(const CartRow& row, std::string_view tag, float size, float speed);
  std::optional<Vec3> FindNearestGround(Vec3 position, float radius) const;

  void Drive();  // towards the partial destination
  void Halt();
  // Call each frame while driving. Returns Arrived at the end of the route, or at a warp that can't be used.
  PathFollower::Progress FollowRoute();

  // Move only the model, while the cart's own position stays the same. Each call cancels the previous animation.
  void RiseFromGround(Action<> onUp);
  void SinkIntoGround(Action<> onGone);

  virtual bool IsDriving() const = 0;
  virtual void EnterMove() = 0;
  virtual void EnterIdle() = 0;
  virtual void OnJumped() {}

  Ref<Animator> animator_;

 private:
  bool IsOnLastLeg() const { return leg_ + 1 >= route_.size(); }
  bool IsGoalBlocked() const;
  void AnimateHeight(std::string_view effectPath, float toHeight, Ease ease, Action<> onEnd);
  void ShowShadow(bool isShown);

  Ref<NavAgent> agent_;
  Ref<Object> model_, liftEffect_;
  float driverScale_ = 1;
  TweenHandle lift_;

  std::vector<Vec3> route_;
  std::size_t leg_ = 0;
  Handle jumpsTo_;  // the warp that the cart has just jumped to; reset when the cart touches it
};

}  // namespace talvora
