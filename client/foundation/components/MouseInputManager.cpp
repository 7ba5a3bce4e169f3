#include "client/foundation/components/MouseInputManager.hpp"

#include <algorithm>

#include "engine/input/Input.hpp"

namespace talvora {
namespace {

bool anyTouchIn(TouchPhase phase) {
  const auto& touches = Input::current().touches();
  return std::ranges::find(touches, phase, &Touch::phase) != touches.end();
}

}  // namespace

bool MouseInputManager::IsAnyMouseButtonDown() const { return anyTouchIn(TouchPhase::Began); }

bool MouseInputManager::IsAnyMouseButton() const {
  return anyTouchIn(TouchPhase::Began) || anyTouchIn(TouchPhase::Moved) || anyTouchIn(TouchPhase::Stationary);
}

bool MouseInputManager::IsAnyMouseButtonUp() const { return anyTouchIn(TouchPhase::Ended); }

}  // namespace talvora
