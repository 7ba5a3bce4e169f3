// Parts of the gamble screen that are controlled by animation events.
#pragma once

#include "client/ui/commerce/gamble/UIGamble.hpp"

namespace talvora {

// Gives the player five seconds to choose between sun and moon, and then chooses at random.
class EventGambleUI : public ScreenPart {
 public:
  enum class State : std::int32_t { WAIT = 0, END_ANIMATION = 1, TIMEOVER = 2, SELECT_BUTTON = 3 };

  void onUpdate() override;

 private:
  void OnShown() override;
  void EndAnimaition();
  void TimeOut();
  void SelectButton();

  Ref<Object> SunDim, MoonDim;
  Ref<Text> timeOutText;
  Ref<UIGamble> uiGamble_;
  State animationState_ = State::WAIT;
  std::int64_t endAnimaitionTime_ = 0;  // Unix seconds
  bool hasDrawnMoon_ = false;

  DESCRIBE(FIELDS(SunDim, MoonDim, timeOutText), OPERATIONS(EndAnimaition, TimeOut, SelectButton))
};

// Shows the player's gold after a game.
class EventGambleGoldStar : public Component {
  void SetGoldStar();

  Ref<Text> goldStarText;

  DESCRIBE(FIELDS(goldStarText), OPERATIONS(SetGoldStar))
};

}  // namespace talvora
