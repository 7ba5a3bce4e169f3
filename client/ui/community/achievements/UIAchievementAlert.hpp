#pragma once

#include <deque>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Announces completed achievements on the main display, one after the other, while no other window covers it.
class UIAchievementAlert : public ScreenPart, public IAchievementAlert {
 public:
  void Init(std::int32_t achievementId) override;

 private:
  // Runs on the scheduler, because a routine of this component would end when the banner is hidden. `self` becomes null
  // if the banner is destroyed.
  static Routine ShowQueuedBanners(Ref<UIAchievementAlert> self);
  void Show(std::int32_t achievementId);
  void OnClickClose();

  Ref<Text> TextTitle, TextDesc;
  std::deque<std::int32_t> waiting_;
  RoutineHandle showing_;

  DESCRIBE(FIELDS(TextTitle, TextDesc), OPERATIONS(OnClickClose))
};

}  // namespace talvora
