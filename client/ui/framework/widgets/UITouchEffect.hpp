#pragma once

#include "engine/ui/PointerEvents.hpp"

namespace talvora {

// Shows sparkles where a finger touches the screen. The empty handlers keep presses and drags from the parent objects.
class UITouchEffect : public Component, public PointerDownHandler, public PointerUpHandler, public DragHandler {
 public:
  void makeParticle(Vec2 screenPosition);

  void onUpdate() override;
  void onPointerDown(PointerEvent&) override {}
  void onPointerUp(PointerEvent&) override {}
  void onDrag(PointerEvent&) override {}

  DESCRIBE()
};

}  // namespace talvora
