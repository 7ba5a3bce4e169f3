#pragma once

#include <deque>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The banner on the main display that announces achievements, one after the other, whenever nothing is in its way.
class UIAchievementAlert : public ScreenPart, public IAchievementAlert {
 public:
  void Init(std::int32_t achievementId) override;

 private:
  // It outlasts the hiding of the banner, but perhaps not the banner itself.
  static Routine ShowAll(Ref<UIAchievementAlert> self);
  void Show(std::int32_t achievementId);
  void OnClickClose();

  Ref<Text> TextTitle, TextDesc;
  std::deque<std::int32_t> waiting_;
  RoutineHandle showing_;

  DESCRIBE(FIELDS(TextTitle, TextDesc), OPERATIONS(OnClickClose))
};

}  // namespace talvora
