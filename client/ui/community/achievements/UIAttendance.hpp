#pragma once

#include <vector>

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// The rewards for 28 days of coming by, with a mark on those that the player has had.
class UIAttendance : public Screen<UIAttendance, Layer::Sub> {
 public:
  static constexpr std::string_view Path = "UI/Community/";
  static constexpr Manners Manner{.MayBeCovered = false, .LeavesWith = Place::Any};
  static constexpr int Days = 28;
  static UIShow Entrance() { return {.dim = UIDimType::Full, .anim = UIAnimationType::PopScale}; }

  Action<> OnClose;  // heard once, when the player closes it

  // Checks him in, unless he has been today or the calendar is full.
  void RequestAttendance();

  void onCreated() override;

 private:
  void OnShown() override { Refresh(); }
  void Refresh();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<Object> DayPattern;  // with "Number", "Icon", "Count", "Mark" and "Today"
  Ref<MultiLanguageText> attendanceAfterText;
  std::vector<Ref<Object>> days_;

  DESCRIBE(FIELDS(DayPattern, attendanceAfterText), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
