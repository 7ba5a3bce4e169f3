#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

// A strip that scrolls sideways, and from which a finger carries something off by leaving it upwards or downwards.
// The strip stands still meanwhile. What is carried, and how it looks, is up to the screen.
class DragOutList : public ScrollRect {
 public:
  bool LeavesUpwards = false;

  // The finger has left. It is given what was pressed, and calls Carry if that can be taken.
  Action<Object&, PointerEvent&> OnLeave;
  Action<PointerEvent&> OnCarry, OnDrop;
  Action<> OnCancel;  // in place of OnDrop, where the strip is hidden or a call comes first

  void Carry() { isCarrying_ = true; }
  bool IsOutside(Vec2 screenPoint) const;

  void onPrepareDrag(PointerEvent& event) override;
  void onBeginDrag(PointerEvent& event) override;
  void onDrag(PointerEvent& event) override;
  void onEndDrag(PointerEvent& event) override;
  void onDisabled() override;

 private:
  Ref<Object> pressed_;  // until it was offered: a refusal is told once
  int finger_ = 0;
  bool isCarrying_ = false;

  DESCRIBE(INHERITS(ScrollRect), FIELDS(LeavesUpwards))
};

}  // namespace talvora
