/*
 * Answers questions about mouse buttons from the phases of the current touches, without storing
 * any state. A touch counts as held from its Began phase on, and no longer once it has Ended.
 */
#include "client/foundation/components/MouseInputManager.hpp"

#include <algorithm>

#include "engine/input/Input.hpp"

namespace talvora {
namespace {

bool HasTouchInPhase(TouchPhase phase) {
  const auto& touches = Input::current().touches();
  return std::ranges::find(touches, phase, &Touch::phase) != touches.end();
}

}  // namespace

bool MouseInputManager::IsAnyMouseButtonDown() const { return HasTouchInPhase(TouchPhase::Began); }

bool MouseInputManager::IsAnyMouseButton() const {
  return HasTouchInPhase(TouchPhase::Began) || HasTouchInPhase(TouchPhase::Moved) ||
         HasTouchInPhase(TouchPhase::Stationary);
}

bool MouseInputManager::IsAnyMouseButtonUp() const { return HasTouchInPhase(TouchPhase::Ended); }

}  // namespace talvora
