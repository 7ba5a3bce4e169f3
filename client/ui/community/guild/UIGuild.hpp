#pragma once

#include <vector>

#include "client/ui/community/guild/common/GuildPart.hpp"
#include "client/ui/scenes/ways/IGuildScreen.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The guild screen: four pages behind their tabs, and all popups that these open.
class UIGuild : public Screen<UIGuild, Layer::Sub>, public IGuildScreen {
 public:
  static constexpr Manners Manner{.MayBeCovered = false, .LeavesWith = Place::Any};

  enum class State : std::int32_t { GuildCreate = 0, GuildInfo = 1, GuildBattle = 2, GuildSearch = 3, Max = 4 };
  enum class BattleMode : std::int32_t { Defence = 0, Attack = 1, Max = 2 };
  enum class DefenceAreaState : std::int32_t { Assignable = 0, Deployable = 1, Deploying = 2, Deployed = 3, Max = 4 };

  void ShowGuildMenu(bool clearState) override;
  void HideGuildMenu(bool clearState);
  void SetState(State state);
  bool HasState() const { return CurrentState != State::Max; }
  // Closes what is for members once the player has lost his guild.
  void CheckMembership();

  void ShowGuildQuestPopup(Action<> closeCompleteCallback);
  void ShowRandomBoxOpenCheckPopup() { UIRandomBoxOpenCheckPopup->Show(); }

 private:
  void OnShown() override;
  void OnHidden() override;
  Routine RequestJoinedGuild();
  void ShowGuildMenuUI();
  void TellLostGuild();
  void HidePopups();

  void OnClickTab(int state) { SetState(State{state}); }
  void OnClickClose() { HideGuildMenu(true); }

  State CurrentState = State::Max;  // outlasts a hiding by anything but the close button
  bool isAskingForGuild_ = false;

  Ref<Object> MainFrame, Popup;
  std::vector<Ref<Object>> TabButtons, Contents;  // in the order of State
  Ref<GuildPopup> UIRandomBoxOpenCheckPopup;

  DESCRIBE(FIELDS(MainFrame, Popup, TabButtons, Contents, UIRandomBoxOpenCheckPopup),
           OPERATIONS(OnClickTab, OnClickClose))
};

}  // namespace talvora
