#pragma once

#include <optional>

#include "engine/ui/RectTransform.hpp"

namespace talvora {

// What a hand or a hole follows: an object of the scene, a rectangle of the UI, or nothing.
class GuideTarget {
 public:
  GuideTarget() = default;
  GuideTarget(Object& inScene) : object_(inScene) {}
  GuideTarget(RectTransform& onUi) : rect_(onUi) {}

  // Where it shows on the UI now. None once it is gone.
  std::optional<Vec3> Place() const;
  // Its screen has closed, or another page lies over it. The tutorial's own masks don't count.
  bool IsOutOfReach() const;

 private:
  Ref<Object> object_;
  Ref<RectTransform> rect_;
};

}  // namespace talvora
