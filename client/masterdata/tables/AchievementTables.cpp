/*
 * Stores the mission rows by id and picks the missions that a player receives. For daily and
 * weekly missions, the row of the player's level gives the number, and DrawAchievements draws them
 * with the caller's dice. Permanent missions are picked without chance. Both ways start from the
 * rows of one type and drop those that IsOffered rejects for the current player, so the results
 * depend on the player's level at the time of the call.
 */
#include "client/masterdata/tables/AchievementTables.hpp"

#include <algorithm>

#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/masterdata/Achievements.hpp"
#include "engine/base/Random.hpp"

namespace talvora {

namespace {

// Takes one value out at a random place and keeps the order of the others. `values` must not be
// empty, as there would be no place to draw.
template <class T>
T RemoveRandom(std::vector<T>& values, Random& dice) {
  const auto place = dice.range(std::int64_t{0}, std::ssize(values));
  T drawn = std::move(values[place]);
  values.erase(values.begin() + place);
  return drawn;
}

}  // namespace

AchievementTables::Achievement::Achievement(const Master_Achievement& row)
    : Active(row.Active),
      ID(row.Id),
      Type(row.Type),
      SubType(row.MissionSubType),
      Group(row.MissionGroup),
      Title(row.MissionTitle),
      Desc(row.MissionDesc),
      LevelConditionMin(row.LevelConditionMin),
      LevelConditionMax(row.LevelConditionMax),
      Priority(row.Priority),
      TargetType(row.TargetType),
      TargetId(row.TargetId),
      TargetValue(row.TargetValue),
      Reward1_Type(row.RewardType1),
      Reward1_Id(row.RewardId1),
      Reward1_Count(row.RewardCount1),
      Reward2_Type(row.RewardType2),
      Reward2_Id(row.RewardId2),
      Reward2_Count(row.RewardCount2),
      GoogleAchievement(row.GoogleAchievement) {}

bool AchievementTables::Achievement::IsOffered() const {
  const std::int64_t level = CurrentPlayer().Level();
  // Both bounds are inclusive, and 0 or less means no bound: with a minimum of 5 and a maximum of
  // 0, every level from 5 up qualifies.
  return Active == 1 && (LevelConditionMin <= 0 || level >= LevelConditionMin) &&
         (LevelConditionMax <= 0 || level <= LevelConditionMax);
}

void AchievementTables::SetAchievementData(const Master_Achievements& table) {
  achievements_.Clear();
  for (const Master_Achievement& row : table.Data) AddRow<Rows::Unique>(achievements_, row.Id, row);
}

RowList<AchievementTables::Achievement> AchievementTables::GetAchievementDataWithType(
    AchievementType achievementType) const {
  return FindRows(achievements_, [&](const Achievement& achievement) { return achievement.Type == achievementType; });
}

std::vector<std::int64_t> AchievementTables::GetDailyAchievementDataWithConditions(Random& dice) const {
  const auto level = PlayerRows().GetPlayerLevel(CurrentPlayer().Level());
  // Without a row for the player's level the count is 0, and no mission is drawn, not even one
  // with priority 0.
  return DrawAchievements(AchievementType::Daily, level ? std::int32_t{level->DailyMissionCount} : 0, dice);
}

std::vector<std::int64_t> AchievementTables::GetWeeklyAchievementDataWithConditions(Random& dice) const {
  const auto level = PlayerRows().GetPlayerLevel(CurrentPlayer().Level());
  return DrawAchievements(AchievementType::Weekly, level ? std::int32_t{level->WeeklyMissionCount} : 0, dice);
}

std::vector<std::int64_t> AchievementTables::DrawAchievements(AchievementType type, std::int32_t count,
                                                              Random& dice) const {
  // First take the missions with priority 0. Then draw at random from those with priority 1, and finally from the rest.
  // Each time, draw at most one mission from each group.
  std::vector<std::int64_t> drawn;
  OrderedMap<std::int32_t, std::vector<std::int64_t>> groups[2];
  for (const auto& achievement : GetAchievementDataWithType(type)) {
    if (!achievement->IsOffered()) continue;
    if (achievement->Priority == 0)
      drawn.push_back(achievement->ID);
    else
      groups[achievement->Priority == 1 ? 0 : 1][achievement->Group].push_back(achievement->ID);
  }

  const auto wanted = static_cast<std::size_t>(std::max(count, 0));
  for (const auto& tier : groups) {
    std::vector<std::vector<std::int64_t>> left;
    for (const auto& [group, ids] : tier) left.push_back(ids);
    while (drawn.size() < wanted && !left.empty()) {
      // Taking the whole group out of `left` keeps its other missions from being drawn in this
      // tier. The same group can still come up again in the next tier.
      std::vector<std::int64_t> group = RemoveRandom(left, dice);
      drawn.push_back(RemoveRandom(group, dice));
    }
  }
  // Missions with priority 0 were added without a limit, so there may be too many: with 4 of them
  // and a count of 3, the last is cut off.
  drawn.resize(std::min(drawn.size(), wanted));
  return drawn;
}

std::vector<std::int64_t> AchievementTables::GetPermanentlyAchievementDataWithConditions() const {
  const std::vector<std::int32_t> excluded = CurrentPlayer().GetGroups(AchievementType::Weekly);
  OrderedMap<std::int32_t, std::int64_t> lowestIds;
  for (const auto& achievement : GetAchievementDataWithType(AchievementType::Permanently)) {
    const std::int32_t group = achievement->Group;
    if (!achievement->IsOffered() || std::ranges::find(excluded, group) != excluded.end()) continue;
    // Add returns false if the group already has an id. Then the lower of the two stays.
    if (!lowestIds.Add(group, achievement->ID)) {
      lowestIds[group] = std::min<std::int64_t>(lowestIds[group], achievement->ID);
    }
  }
  std::vector<std::int64_t> ids;
  for (const auto& [group, id] : lowestIds) ids.push_back(id);
  return ids;
}

}  // namespace talvora
