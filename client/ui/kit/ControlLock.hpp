#pragma once

#include <string>

#include "client/events/EventActionTarget.hpp"
#include "client/masterdata/Record.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"

namespace talvora {

class UIControlRow;

// Lies over a control that opens only later, takes its taps, and tells when it will open. Its target names the row of
// the table of controls; without a row nothing is locked.
class ControlLock : public Component, public PointerClickHandler {
 public:
  void SetKey(std::string key) { Target->Name = std::move(key); }
  Record<UIControlRow> Rule() const;
  bool IsLocked() const;
  // Shows or hides it. Without a hint it names the player level that it waits for.
  void Refresh(std::string hint = {});
  // Shows it once more, and lets it shrink away.
  void ShowOpening();

  void onPointerClick(PointerEvent&) override {}

 private:
  Ref<EventActionTarget> Target;
  Ref<UIToolTipController> ToolTip;

  DESCRIBE(FIELDS(Target, ToolTip))
};

}  // namespace talvora
