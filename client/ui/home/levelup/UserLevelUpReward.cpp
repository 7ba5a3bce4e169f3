/*
 * Gathers everything the tables unlock at one level into a single list, whose order is also the
 * order of the entries in the popup. The step for building limits reads what the earlier steps
 * have added, so it must stay after the one for new buildings.
 */
#include "client/ui/home/levelup/UserLevelUpReward.hpp"

#include <algorithm>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"

namespace talvora {

std::vector<UserLevelUpReward> UserLevelUpReward::GetRewardsForLevel(std::int32_t level) {
  std::vector<UserLevelUpReward> all;
  // Without a row for the previous level there is nothing to compare with, and no friend reward is
  // added. A maximum that grows from 20 to 25 gives a Value of 5.
  const auto now = PlayerRows().GetPlayerLevel(level), before = PlayerRows().GetPlayerLevel(level - 1);
  if (now && before && now->FriendMax > before->FriendMax)
    all.push_back({Kind::MakeFriend, 0, now->FriendMax - before->FriendMax});
  for (const auto& cart : CartRows().GetCartByPlayerLevel(level)) all.push_back({Kind::NewCart, cart->Id});
  for (const auto& building : BuildingRows().GetUnlockBuilding(level))
    all.push_back({Kind::NewBuilding, building->BuildingId});
  for (const auto& upgrade : BuildingRows().GetBuildingUpgradeByPlayerLevel(level))
    all.push_back({Kind::UpgradeBuilding, upgrade->BuildingId, upgrade->BuildingLevel});
  for (const auto& limit : BuildingRows().GetChangeBuldingLimitList(level)) {
    // A building that is new at this level also has a changed limit. It is listed once, as new.
    const bool isFirst = std::ranges::any_of(
        all, [&](const auto& each) { return each.Type == Kind::NewBuilding && each.Id == limit->Index; });
    if (isFirst) continue;
    all.push_back({Kind::BuildingLimit, limit->Index, limit->GetLimitCount(level) - limit->GetLimitCount(level - 1)});
  }
  for (const std::int32_t itemId : ItemRows().GetItemIdListByPlayerLevel(level)) all.push_back({Kind::NewItem, itemId});
  return all;
}

}  // namespace talvora
