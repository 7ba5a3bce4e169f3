/*
 * Drives the achievement screen, where one tab at a time lists the achievements of a period. Init
 * picks a visible tab and fills the list with serials, by which the rows look their achievements
 * up. Changes in state refresh the rows in place or rebuild the list, and a claimed row plays its
 * animation before it moves to its sorted place. Leaving a tab or hiding the screen marks that tab
 * as seen and empties type_, after which change events are ignored until the next Init.
 */
#include "client/ui/community/achievements/UIAchievement.hpp"

#include <algorithm>

#include "client/actions/quests/Quests.hpp"
#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/NewbieQuestState.hpp"
#include "client/ui/community/achievements/UIAttendance.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {
namespace {

using Period = AchievementType;
// A period's index here is also its index in Tabs, Badges and Locks, so all of them must keep the
// same order.
constexpr Period PeriodsOfTabs[]{Period::Daily, Period::Weekly, Period::Permanently, Period::Beginer};

// Returns the tab for a period, or the tab of the permanent achievements if the period has none.
int TabOfPeriod(Period period) {
  const auto found = std::ranges::find(PeriodsOfTabs, period);
  // The recursion goes one step deep at most, because Permanently is in the table, at index 2.
  return found == std::end(PeriodsOfTabs) ? TabOfPeriod(Period::Permanently) : static_cast<int>(found - PeriodsOfTabs);
}

}  // namespace

void UIAchievement::OnShown() {
  Listen(Tabs->Chosen, &UIAchievement::OnClickTab);
  Listen(Achievements().OnChangeAchievement, &UIAchievement::OnChangeAchievement);
  Listen(Self().OnChangeLevel, &UIAchievement::OnChangeLevel);
  ShowLocks();
}

// Refresh looks for a tab that is active, so this must have run before it.
void UIAchievement::ShowLocks() {
  for (std::size_t tab = 0; tab < Locks.size(); ++tab) {
    Locks[tab]->Refresh();
    Tabs->Tabs[tab]->object().setActive(!Locks[tab]->IsLocked());
  }
}

// The new level may unlock tabs and complete achievements.
void UIAchievement::OnChangeLevel() {
  ShowLocks();
  OnChangeAchievement();
}

void UIAchievement::Init(AchievementType type) {
  type_ = type;
  Refresh();
}

void UIAchievement::Refresh() {
  // Moves right past hidden tabs. If the first two tabs are locked, a request for the daily tab
  // goes from 0 over 1 to 2, the permanent achievements. Only tabs that have a lock are skipped,
  // so this relies on there being fewer locks than tabs.
  int tab = TabOfPeriod(*type_);
  while (tab < std::ssize(Locks) && !Tabs->Tabs[tab]->object().isActiveSelf()) ++tab;
  // The tab shown may differ from the one requested, and the list and the marking as seen must
  // follow the one shown.
  type_ = PeriodsOfTabs[tab];
  Tabs->Select(tab);
  ShowBadges();
  List->Init();
  FillList();
  ShowAttendance();
}

void UIAchievement::ShowAttendance() {
  // One flag sets the button's state, picture and caption, so that they agree.
  const bool isOpen = NewbieQuestState::IsNewbieQuestFinished();
  const Object& button = ButtonAttendance->object();
  ButtonAttendance->setInteractable(isOpen, "the newbie quests aren't finished");
  SetSprite(*button.get<Image>(), isOpen ? "ButtonBlue" : "ButtonGrey");
  button.getInChildren<MultiLanguageText>()->Change(isOpen ? "ATTENDANCE_TITLE" : "ATTENDANCE_LATER");
}

void UIAchievement::ShowBadges() {
  for (std::size_t tab = 0; const Period period : PeriodsOfTabs)
    Badges[tab++]->setActive(Achievements().HasNewAchievements(period) ||
                             Achievements().GetCompletedAchievementsCount(period) > 0);
}

void UIAchievement::FillList() {
  const std::vector<std::int32_t> serials = SortedSerials();
  List->GetItemInfoList().assign(serials.begin(), serials.end());
  List->RefreshList();
  EmptyNote->setActive(serials.empty());
}

// Gives the order the list should have now, while ListedSerials gives the order it has on the
// screen. The sort is stable, so equal achievements don't swap places between calls.
std::vector<std::int32_t> UIAchievement::SortedSerials() const {
  auto achievements = Achievements().GetAchievements(*type_);
  std::ranges::stable_sort(achievements, [](const auto& left, const auto& right) {
    return AchievementState::SortAchievement(*left, *right);
  });
  std::vector<std::int32_t> serials;
  for (const auto& achievement : achievements) serials.push_back(achievement->Serial());
  return serials;
}

std::vector<std::int32_t> UIAchievement::ListedSerials() const {
  std::vector<std::int32_t> serials;
  // The cast throws if an entry holds another type, so the list must be filled with std::int32_t,
  // as FillList does.
  for (const auto& info : List->GetItemInfoList()) serials.push_back(std::any_cast<std::int32_t>(info));
  return serials;
}

// Updates the rows in place unless an achievement was added or removed. Claimed achievements only move after their
// animation.
void UIAchievement::OnChangeAchievement() {
  if (!type_) return;
  ShowBadges();
  // Order doesn't matter here: 7, 3, 9 on the screen against 3, 9, 7 in the state keeps the rows
  // where they are, while a serial added or missing rebuilds the list.
  if (std::ranges::is_permutation(ListedSerials(), SortedSerials())) return List->RefreshList();
  FillList();
}

void UIAchievement::OnClickAchievement(UIAchievementElement& element) {
  const std::int32_t serial = element.GetSerial();
  const Verdict verdict = Actions::ClaimAchievement(serial, element.ButtonAchievement->object().position());
  // When Tell returns true, the row is neither scrolled to nor animated.
  if (Shortages::Instance().Tell(verdict)) return;
  if (element.GetSerial() != serial) return;  // claiming has filled this row with another achievement
  List->ScrollToElementVisiblePosition(element.GetIndex());
  element.Clear({this, &UIAchievement::OnClearCompleted});
}

void UIAchievement::OnClearCompleted(std::int32_t serial) {
  // This runs after the claim effect, when the player may have closed the screen already.
  if (!type_) return;
  const auto placeIn = [serial](const std::vector<std::int32_t>& serials) {
    return static_cast<int>(std::ranges::find(serials, serial) - serials.begin());
  };
  ShowBadges();
  // If the list shows 7, 3, 9 and the sorted order is 3, 9, 7, serial 7 moves from place 0 to
  // place 2.
  List->MoveItem(placeIn(ListedSerials()), placeIn(SortedSerials()));
}

void UIAchievement::MarkTabAsSeen() {
  // Emptying type_ makes a second call harmless and keeps OnChangeAchievement from redrawing the
  // tab while its achievements are being marked. Before Init there is nothing to mark.
  const auto left = std::exchange(type_, std::nullopt);
  if (!left || GameControl::Instance().IsStopped()) return;
  Achievements().SetLastSeenTime(*left);
  for (const auto& achievement : Achievements().GetAchievements(*left)) achievement->SetExposed();
  // Called once after the loop and not for each achievement.
  NetworkManager::Instance().SendRequest();
}

void UIAchievement::OnClickTab(int tab) {
  // Must come before Init, which replaces type_ with the new tab's period.
  MarkTabAsSeen();
  Init(PeriodsOfTabs[tab]);
}

void UIAchievement::OnClickAttendance() {
  Close();
  UIAttendance::Open().RequestAttendance();
}

}  // namespace talvora
