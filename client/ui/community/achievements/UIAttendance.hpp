#pragma once

#include <vector>

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// The attendance calendar: 28 daily rewards, with a check mark on those already received.
class UIAttendance : public Screen<UIAttendance, Layer::Sub> {
 public:
  static constexpr std::string_view Path = "UI/Community/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Any};
  static constexpr int Days = 28;
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::PopScale}; }

  Action<> OnClose;  // called once, when the player closes the screen

  // Registers today's attendance, unless it is already registered or the calendar is full.
  void RequestAttendance();

  void onCreated() override;

 private:
  void OnShown() override { Refresh(); }
  void Refresh();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<Object> DayPattern;  // with the children "Number", "Icon", "Count", "Mark" and "Today"
  Ref<MultiLanguageText> attendanceAfterText;
  std::vector<Ref<Object>> days_;

  DESCRIBE(FIELDS(DayPattern, attendanceAfterText), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
