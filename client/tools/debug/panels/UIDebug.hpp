#pragma once

#include <cstdint>

#include "client/scripts/LiveEvent.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The developers' cheat buttons, and a button that shows or hides them. This isn't a Screen, because it must stay open
// when all screens are closed.
class UIDebug : public ScreenPart {
 public:
  static constexpr const char* ActiveCheatButons = "ActiveCheatButons";  // key in the preferences
  static constexpr std::int64_t MasterUserId = 9999999999;

  bool acceptsCall(std::string_view operation) const override;
  void onCreated() override;
  void onUpdate() override;

 private:
  void OnShown() override { UpdateTutorialLabel(); }
  void UpdateTutorialLabel();

  void OnClickShow();
  void OnClickToggleTutorial();
  void OnClickAddThings();
  void OnClickError();
  void OnClickLog();
  void OnClickSave();
  void OnClickPatch();
  void OnClickAddEvent();
  void OnClickCompleteEvent();
  void OnClickResetDaily();
  void OnClickResetWeekly();

  Ref<Object> Buttons, ButtonSave;
  Ref<Text> TextToggleTutorial;
  bool showsCheats_ = false;

  DESCRIBE(FIELDS(Buttons, ButtonSave, TextToggleTutorial),
           OPERATIONS(OnClickShow, OnClickToggleTutorial, OnClickAddThings, OnClickError, OnClickLog, OnClickSave,
                      OnClickPatch, OnClickAddEvent, OnClickCompleteEvent, OnClickResetDaily, OnClickResetWeekly))
};

}  // namespace talvora
