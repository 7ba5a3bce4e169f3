#pragma once

#include <vector>

#include "client/ui/community/guild/common/GuildPart.hpp"
#include "client/ui/scenes/ways/IGuildScreen.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The guild screen, with four pages on tabs, and all popups that the pages open.
class UIGuild : public Screen<UIGuild, Layer::Sub>, public IGuildScreen {
 public:
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Any};

  enum class State : std::int32_t { GuildCreate = 0, GuildInfo = 1, GuildBattle = 2, GuildSearch = 3, Max = 4 };
  enum class BattleMode : std::int32_t { Defence = 0, Attack = 1, Max = 2 };
  enum class DefenceAreaState : std::int32_t { Assignable = 0, Deployable = 1, Deploying = 2, Deployed = 3, Max = 4 };

  void ShowGuildMenu(bool clearState) override;
  void HideGuildMenu(bool clearState);
  void SetState(State state);
  bool HasState() const { return CurrentState != State::Max; }
  // If a page for members is open, but the player is no longer in a guild, closes the page and all popups.
  void ReturnToMenuIfNotMember();

  void ShowGuildQuestPopup(Action<> closeCompleteCallback);
  void ShowRandomBoxOpenCheckPopup() { UIRandomBoxOpenCheckPopup->Show(); }

 private:
  void OnShown() override;
  void OnHidden() override;
  Routine RequestJoinedGuild();
  void ShowGuildMenuUI();
  void ShowGuildLostMessage();
  void HidePopups();

  void OnClickTab(int state) { SetState(State{state}); }
  void OnClickClose() { HideGuildMenu(true); }

  State CurrentState = State::Max;  // kept while the screen is hidden; reset to Max when the player closes it
  bool isAskingForGuild_ = false;

  Ref<Object> MainFrame, Popup;
  std::vector<Ref<Object>> TabButtons, Contents;  // indexed by State
  Ref<GuildPopup> UIRandomBoxOpenCheckPopup;

  DESCRIBE(FIELDS(MainFrame, Popup, TabButtons, Contents, UIRandomBoxOpenCheckPopup),
           OPERATIONS(OnClickTab, OnClickClose))
};

}  // namespace talvora
