/*
 * Turns the time of a won battle into stars, and the stars into experience and rewards. Nothing is
 * stored here: the star count, from 1 to 3, picks among the values of the monster group's row.
 * BattleDrop lists what falls on the map, and SpoilsOf reduces such a list to what the player
 * gets.
 */
#include "client/state/rules/Battle.hpp"

#include <algorithm>
#include <limits>

namespace talvora {

// The limits are exclusive: a victory at exactly the limit for three stars gets two.
std::int32_t StarsFor(const MonsterTables::MonsterGroup& group, std::int64_t seconds) {
  if (seconds < group.GetRank3SecondTimeLimit()) return 3;
  return seconds < group.GetRank2SecondTimeLimit() ? 2 : 1;
}

std::int32_t BottleExpFor(const MonsterTables::MonsterGroup& group, std::int32_t stars) {
  if (stars > 2) return group.GetRank3Exp();
  return stars == 2 ? group.GetRank2Exp() : group.GetRank1Exp();
}

std::vector<Rewards::Reward> BattleDrop(const MonsterTables::MonsterGroup& group, std::int32_t stars, std::int32_t roll,
                                        std::int32_t extraGold) {
  // Drop ids are indexed from 0, so three stars read index 2.
  const auto drop = MonsterRows().GetMonsterGroupDrop(group.GetRewardDropId(stars - 1), roll);
  if (!drop) return {};
  std::vector<Rewards::Reward> rewards;
  // Merges all gold into one reward at the end of the list. Entries of 100 and 30 with an
  // `extraGold` of 50 become 180. The sum has 64 bits, so it can be capped before it is narrowed.
  std::int64_t gold = extraGold;
  for (std::int32_t i = 0; i < drop->GetRewardTypeCount(); ++i) {
    const RewardType type = drop->GetRewardType(i);
    if (type == RewardType::Gold)
      gold += drop->GetRewardCount(i);
    else if (type != RewardType::RandomGold)
      rewards.emplace_back(type, drop->GetRewardItemId(i), drop->GetRewardCount(i));
  }
  constexpr std::int64_t MaxGold = std::numeric_limits<std::int32_t>::max();
  if (gold > 0) rewards.emplace_back(RewardType::Gold, 0, static_cast<std::int32_t>(std::min(gold, MaxGold)));
  return rewards;
}

Rewards::Reward DungeonChest(const MonsterTables::MonsterGroup& group, std::int32_t stars) {
  return {RewardType::Item, group.GetRewardDropId(stars - 1), 1};
}

Rewards SpoilsOf(const std::vector<Rewards::Reward>& drop) {
  using enum RewardType;
  Rewards spoils;
  for (const Rewards::Reward& each : drop) {
    // A drop table entry counts as a piggy, but keeps its id.
    const RewardType type = each.RewardType == PiggyDropTable ? Piggy : each.RewardType;
    if (type == Gem || type == Gold || type == Piggy || type == Item) spoils.Add(type, each.RewardId, each.RewardCount);
  }
  return spoils;
}

}  // namespace talvora
