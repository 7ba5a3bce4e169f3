/*
 * Polls for a touch on the model at a fixed interval and, on a hit, starts a routine that rotates
 * the object every frame until the touch ends.
 */
#include "client/foundation/components/DragModel.hpp"

#include <algorithm>

#include "client/foundation/components/MouseInputManager.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/flow/DelayedCalls.hpp"
#include "engine/input/Gestures.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

constexpr float Interval = 0.1f;  // seconds between checks for a touch
constexpr float DegreesPerPixel = 0.5f;

}  // namespace

void DragModel::onStart() { world().service<DelayedCalls>().call(*this, "CheckTouchDown", Interval, Interval); }

void DragModel::CheckTouchDown() {
  const Camera* camera = Camera::main(world());
  // The running check keeps a second Drag from starting, which would apply each movement twice.
  if (!camera || drag_.running() || !isActiveAndEnabled() || !MouseInputManager::Instance().IsAnyMouseButton()) return;
  if (Gestures::current().isUiInUse()) return;
  const auto hits = world().service<Physics>().raycastAll(camera->ray(Input::current().pointer()));
  const auto isModel = [this](const RayHit& hit) {
    const Object& touched = hit.collider->object();
    // A hit also counts if the touched object has an Animator in its children, even if it isn't
    // this object.
    return &touched == &object() || touched.getInChildren<Animator>() != nullptr;
  };
  if (std::ranges::any_of(hits, isModel)) drag_ = start(*this, Drag());
}

Routine DragModel::Drag() {
  Vec2 last = Input::current().pointer();
  while (MouseInputManager::Instance().IsAnyMouseButton()) {
    const Vec2 pointer = Input::current().pointer();
    // Moving 10 pixels in x gives -5 degrees, which the next line applies around the y axis.
    const Vec2 turn = (pointer - last) * -DegreesPerPixel;
    object().setLocalRotation(fromEuler({turn.y, turn.x, 0}) * object().localRotation());
    last = pointer;
    co_await nextFrame();
  }
}

}  // namespace talvora
