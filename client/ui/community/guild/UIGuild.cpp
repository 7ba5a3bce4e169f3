/*
 * Opens the guild screen, picks the page that fits the player, and switches between pages.
 * ShowGuildMenu first waits for the server if a check of the player's guild application is due,
 * then ShowGuildMenuUI chooses the tabs and the page. CurrentState carries the open page across
 * hiding, while Max means that a page must be chosen anew. SetState makes the tabs and pages match
 * CurrentState, so code that assigns CurrentState directly leaves the old page visible for a
 * while.
 */
#include "client/ui/community/guild/UIGuild.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildMembership.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/community/guild/common/UIGuildCommonPopup.hpp"
#include "client/ui/community/guild/info/UIGuildQuestPopup.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

void UIGuild::OnShown() {
  if (HasState() && Game().IsMyVillage()) ShowGuildMenu(false);
}

void UIGuild::OnHidden() {
  if (world().isBeingDestroyed()) return;
  // A flag left set would make ShowGuildMenu return early at the next opening.
  isAskingForGuild_ = false;
  MainFrame->setActive(false);
  Popup->setActive(false);
  HidePopups();
  // Applies the Max that HideGuildMenu may have left, which turns the page off now that the screen
  // is hidden.
  SetState(CurrentState);
}

void UIGuild::HidePopups() {
  for (GuildPopup* popup : Popup->getAllInChildren<GuildPopup>(true)) popup->Hide();
}

void UIGuild::ReturnToMenuIfNotMember() {
  const bool isForMembers = CurrentState == State::GuildInfo || CurrentState == State::GuildBattle;
  if (!isForMembers || Self().HasJoinedGuild) return;
  HidePopups();
  ShowGuildMenu(true);
}

void UIGuild::ShowGuildMenu(bool clearState) {
  // Done before the early return, so that a pending check also ends with a newly chosen page.
  if (clearState) CurrentState = State::Max;
  if (isAskingForGuild_) return;
  if (Actions::IsGuildApplicationCheckDue())
    start(*this, RequestJoinedGuild());
  else
    ShowGuildMenuUI();
}

Routine UIGuild::RequestJoinedGuild() {
  isAskingForGuild_ = true;
  const auto reply = Actions::CheckGuildApplication();
  const auto outcome = co_await reply;
  isAskingForGuild_ = false;
  outcome ? ShowGuildMenuUI() : Close();
}

void UIGuild::ShowGuildMenuUI() {
  // Tabs are set only when a page is chosen, so a kept page comes back with its tabs as they were.
  if (!HasState()) {
    const bool isMember = Self().HasJoinedGuild;
    const auto offer = [this](State page, bool isOffered) {
      TabButtons[static_cast<std::size_t>(page)]->setActive(isOffered);
    };
    offer(State::GuildCreate, !isMember);
    offer(State::GuildInfo, isMember);
    offer(State::GuildBattle, isMember);
    offer(State::GuildSearch, true);
    SetState(isMember ? State::GuildInfo : State::GuildSearch);
  }
  Popup->setActive(true);
  MainFrame->setActive(true);
  if (!Self().HasJoinedGuild) ShowGuildLostMessage();
}

void UIGuild::ShowGuildLostMessage() {
  const std::string guild = GuildMembership::Instance().PopLostGuildName();
  if (guild.empty()) return;
  auto& popup = *Popup->getInChildren<UIGuildCommonPopup>(true);
  popup.Init(guild, TextOf("GUILD_LOST"));
  popup.Show();
}

void UIGuild::HideGuildMenu(bool clearState) {
  UIManager::Instance().ShowBackground();
  // Don't call SetState, because the page must remain visible until the screen has slid out.
  if (clearState) CurrentState = State::Max;
  Close();
}

void UIGuild::SetState(State state) {
  CurrentState = state;
  // Max is no page's index, so it turns them all off.
  for (std::size_t page = 0; page < Contents.size(); ++page) {
    const bool isCurrent = page == static_cast<std::size_t>(state);
    Highlight(*TabButtons[page], isCurrent);
    Contents[page]->setActive(isCurrent);
  }
}

void UIGuild::ShowGuildQuestPopup(Action<> closeCompleteCallback) {
  UIGuildQuestPopup& popup = *Popup->getInChildren<UIGuildQuestPopup>(true);
  popup.Init(std::move(closeCompleteCallback));
  popup.Show();
}

}  // namespace talvora
