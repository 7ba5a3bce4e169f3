/*
 * Marks the achievement button while something is new or can be claimed, and opens the screen at
 * the most urgent tab. OnShown subscribes to changes and then calls the handler itself with
 * showAlert false, so the mark is right at once and no alert appears.
 */
#include "client/ui/home/hud/buttons/UIMainCommon.hpp"

#include <algorithm>

#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"

namespace talvora {
namespace {

// Prefers a tab with rewards to claim, then one with new achievements, then one with any achievements.
AchievementType FindMostUrgentTab() {
  using enum AchievementType;
  const auto urgency = [&](auto tab) {
    if (Achievements().GetCompletedAchievementsCount(tab) > 0) return 3;
    if (Achievements().HasNewAchievements(tab)) return 2;
    return Achievements().GetAchievementsCount(tab) > 0 ? 1 : 0;
  };
  // `max` returns the first of equal values: urgencies of 1, 3, 0 and 3 give Daily, not
  // Permanently. If all are 0 it returns Beginer, which is why the next line falls back to Daily.
  const auto tab = std::ranges::max({Beginer, Daily, Weekly, Permanently}, {}, urgency);
  return urgency(tab) > 0 ? tab : Daily;
}

}  // namespace

void UIMainCommon::OnShown() {
  Listen(Achievements().OnChangeAchievement, &UIMainCommon::OnChangeAchieve);
  OnChangeAchieve(0, 0, false);
}

void UIMainCommon::OnChangeAchieve(std::int32_t, std::int32_t eventId, bool showAlert) {
  AchieveNew->setActive(Achievements().HasNewAchievements() || Achievements().GetCompletedAchievementsCount() > 0);
  if (showAlert) ShowAchievementAlert(eventId);
}

void UIMainCommon::ShowAchievementAlert(std::int32_t id) const {
  if (auto* alert = object().getInChildren<IAchievementAlert>(true)) alert->Init(id);
}

void UIMainCommon::OnClickAchieve() {
  if (auto* screen = Destinations::OpenAs<IAchievementScreen>("UIAchievement")) screen->Init(FindMostUrgentTab());
}

}  // namespace talvora
