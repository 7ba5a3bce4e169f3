#pragma once

#include <string>

#include "client/events/EventActionTarget.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"

namespace talvora {

class UIControlRow;

// Covers a locked control, blocks its taps, and shows a hint when it will be unlocked. The target's name is the key in
// the table of controls. Without a row there, the control isn't locked.
class ControlLock : public Component, public PointerClickHandler {
 public:
  void SetKey(std::string key) { Target->Name = std::move(key); }
  RowPtr<UIControlRow> Rule() const;
  bool IsLocked() const;
  // Shows or hides the lock. An empty hint shows the required player level.
  void Refresh(std::string hint = {});
  // Plays the unlock animation, if the lock is hidden and no longer needed.
  void PlayUnlock();

  void onPointerClick(PointerEvent&) override {}

 private:
  Ref<EventActionTarget> Target;
  Ref<UIToolTipController> ToolTip;

  DESCRIBE(FIELDS(Target, ToolTip))
};

}  // namespace talvora
