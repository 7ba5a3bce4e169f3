/*
 * Drives a sample cart over the navigation mesh and reports clicks on it to the editor. Each
 * update sends a selected cart to the pointer on a right press, sets the Move flag of its animator
 * and then checks for a new selection. Both kinds of click use the same raycast, which finds
 * nothing when a widget is under the pointer, so using the editor doesn't move or select carts.
 */
#include "client/tools/tuning/CartSpeed.hpp"

#include <algorithm>

#include "client/tools/tuning/UICartSpeedEditor.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

const NameHash Move("Move");

// Returns what is under the pointer, or nullopt if the pointer is over a widget.
std::optional<RayHit> RaycastFromPointer(World& world) {
  const Vec2 pointer = Input::current().pointer();
  const Camera* camera = Camera::main(world);
  if (!camera || !UiSystem::current().hitsAt(pointer).empty()) return std::nullopt;
  return world.service<Physics>().raycast(camera->ray(pointer));
}

}  // namespace

void CartSpeed::onCreated() {
  agent_ = object().getOrAdd<NavAgent>();
  // Half of the longer horizontal side: a box of 4 by 6 gives a radius of 3. Without a collider
  // the agent keeps its own radius.
  if (const Collider* box = object().get<Collider>()) agent_->radius = std::max(box->size.x, box->size.z) / 2;
  if (const Object* model = object().child("Model")) animator_ = model->get<Animator>();
}

void CartSpeed::SetAnimationSpeed(float speed) {
  // Stored separately, so AnimationSpeed also works for a cart without an animator.
  animationSpeed_ = speed;
  if (animator_) animator_->speed = speed;
}

void CartSpeed::onUpdate() {
  if (IsSelect && Input::current().rightPressed()) DriveToPointer();
  // A pending path counts as moving, so the animation doesn't wait for the path to be ready.
  if (animator_) animator_->setBool(Move, agent_->isPathPending() || agent_->remainingDistance() > 0);
  // Init must have set the editor before the first click.
  if (IsClicked()) uiCartSpeedEditor_->SelectCart(*this);
}

void CartSpeed::DriveToPointer() {
  if (const auto hit = RaycastFromPointer(world())) agent_->setDestination(hit->point);
}

bool CartSpeed::IsClicked() const {
  const auto begins = [](const Touch& touch) { return touch.phase == TouchPhase::Began; };
  // The raycast is made only in a frame in which a touch begins, so holding doesn't select again.
  if (!std::ranges::any_of(Input::current().touches(), begins)) return false;
  const auto hit = RaycastFromPointer(world());
  return hit && &hit->collider->object() == &object();
}

}  // namespace talvora
