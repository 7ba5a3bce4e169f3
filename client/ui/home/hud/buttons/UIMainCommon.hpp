#pragma once

#include <cstdint>

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// The left column of the main display, with the button for the achievements.
class UIMainCommon : public ScreenPart {
 public:
  void ShowAchievementAlert(std::int32_t id) const;

 private:
  void OnShown() override;
  void OnChangeAchieve(std::int32_t serial, std::int32_t eventId, bool showAlert);
  void OnClickAchieve();

  Ref<Object> AchieveNew;

  DESCRIBE(FIELDS(AchieveNew), OPERATIONS(OnClickAchieve))
};

}  // namespace talvora
