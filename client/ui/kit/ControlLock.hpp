#pragma once

#include <string>

#include "client/events/EventActionTarget.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"

namespace talvora {

class UIControlRow;

// Covers a control while it is locked. Blocks taps, and shows a tooltip that says when the control will be unlocked.
// The name of `Target` is the control's key in the UIControl table. If the table has no such row, the control isn't
// locked.
class ControlLock : public Component, public PointerClickHandler {
 public:
  void SetKey(std::string key) { Target->Name = std::move(key); }
  RowPtr<UIControlRow> Rule() const;
  bool IsLocked() const;
  // Shows or hides the lock. If `hint` is empty, the tooltip shows the required player level.
  void Refresh(std::string hint = {});
  // Shows a lock that shrinks until it disappears. Does nothing if the control is still locked.
  void PlayUnlock();

  void onPointerClick(PointerEvent&) override {}

 private:
  Ref<EventActionTarget> Target;
  Ref<UIToolTipController> ToolTip;

  DESCRIBE(FIELDS(Target, ToolTip))
};

}  // namespace talvora
