#include "client/ui/home/levelup/UserLevelUpReward.hpp"

#include "client/masterdata/MasterData.hpp"

namespace talvora {

std::vector<UserLevelUpReward> UserLevelUpReward::AllOf(std::int32_t level) {
  const MasterData& tables = MasterData::Instance();
  std::vector<UserLevelUpReward> all;
  const auto now = tables.GetPlayerLevel(level), before = tables.GetPlayerLevel(level - 1);
  if (now && before && now->FriendMax > before->FriendMax)
    all.push_back({Kind::MakeFriend, 0, now->FriendMax - before->FriendMax});
  for (const auto& cart : tables.GetCartByPlayerLevel(level)) all.push_back({Kind::NewCart, cart->Id});
  for (const auto& building : tables.GetUnlockBuilding(level)) all.push_back({Kind::NewBuilding, building->BuildingId});
  for (const auto& upgrade : tables.GetBuildingUpgradeByPlayerLevel(level))
    all.push_back({Kind::UpgradeBuilding, upgrade->BuildingId, upgrade->BuildingLevel});
  for (const auto& limit : tables.GetChangeBuldingLimitList(level))
    all.push_back({Kind::BuildingLimit, limit->Index, limit->GetLimitCount(level) - limit->GetLimitCount(level - 1)});
  for (const std::int32_t itemId : tables.GetItemIdListByPlayerLevel(level)) all.push_back({Kind::NewItem, itemId});
  return all;
}

}  // namespace talvora
