#pragma once

#include <optional>

#include "engine/ui/RectTransform.hpp"

namespace talvora {

// The target of a guide hand, or of the hole in the tutorial's mask: an object in the scene, a rectangle of the UI, or
// nothing.
class GuideTarget {
 public:
  GuideTarget() = default;
  GuideTarget(Object& inScene) : object_(inScene) {}
  GuideTarget(RectTransform& onUi) : rect_(onUi) {}

  // Returns the target's current position in the UI. Empty if the target no longer exists.
  std::optional<Vec3> GetPosition() const;
  // True if the target's screen is closed, or if another screen covers the target. Ignores the tutorial's own masks.
  bool IsHiddenOrCovered() const;

 private:
  Ref<Object> object_;
  Ref<RectTransform> rect_;
};

}  // namespace talvora
