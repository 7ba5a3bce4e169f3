#pragma once

#include "engine/ui/PointerEvents.hpp"

namespace talvora {

// Sparkles wherever a finger comes down, and keeps presses and drags from what lies below its object.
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
