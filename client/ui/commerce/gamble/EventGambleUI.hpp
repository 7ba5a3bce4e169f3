// The two parts of the gamble that the events of their animators drive.
#pragma once

#include "client/ui/commerce/gamble/UIGamble.hpp"

namespace talvora {

// Counts five seconds down once the host has tossed, and then chooses for a player who hasn't.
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

// The player's gold after a game.
class EventGambleGoldStar : public Component {
  void SetGoldStar();

  Ref<Text> goldStarText;

  DESCRIBE(FIELDS(goldStarText), OPERATIONS(SetGoldStar))
};

}  // namespace talvora
