/*
 * Decides whether a bush or a cloud can be cleared and whether a box can be opened. Bushes and
 * clouds share one table, and IsBushMyVillage tells them apart: CanClearBush takes the rows in the
 * village, CanClearCloud the others. Both first rule out what is already cleared and then end in
 * CanUnlock.
 */
#include "client/state/rules/checks/Bushes.hpp"

#include "client/masterdata/tables/VillageTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/checks/Costs.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora::Actions {
namespace {

// Checks the player's level, the bush that must be cleared first, the price, and the room for the rewards.
Verdict CanUnlock(const VillageTables::Bush& bush) {
  using UnlockResult = VillageTables::Bush::UnlockResult;
  const UnlockResult result = bush.CheckUnlock();
  if (result == UnlockResult::Level) return {Reason::PlayerLevel, 0, bush.BushUnlockLevel};
  if (result != UnlockResult::None) return {Reason::BushBefore, bush.GetUnlockBefore()};
  return AllOf({HasGoods(bush.BushUnlockResources, bush.BushUnlockPrice), HasRoomHere(bush.RewardItems)});
}

}  // namespace

Verdict CanClearBush(std::int32_t bushId) {
  const auto bush = VillageRows().GetBushData(bushId);
  if (!bush || !VillageRows().IsBushMyVillage(bushId)) return {Reason::Unknown};
  return Acting().IsBushUnlocked(bushId) ? Verdict{Reason::WrongState} : CanUnlock(*bush);
}

bool IsCloudOpen(std::int32_t bushId) {
  const auto cloud = VillageRows().GetBushData(bushId);
  // An id without a row counts as open, so CanClearCloud has to look up the row itself before it
  // asks here.
  return !cloud || cloud->BushUnlockBefore == 0 || Acting().IsBushUnlocked(bushId);
}

Verdict CanClearCloud(std::int32_t bushId) {
  const auto cloud = VillageRows().GetBushData(bushId);
  if (!cloud || VillageRows().IsBushMyVillage(bushId)) return {Reason::Unknown};
  if (IsCloudOpen(bushId) || Acting().GetCurrentCartId() < 1) return {Reason::WrongState};
  return CanUnlock(*cloud);
}

Verdict CanOpenBox(std::int32_t uniqueId, std::int32_t clearingBushId) {
  const auto row = VillageRows().GetBushItemBox(Acting().GetItemBoxRowId(uniqueId));
  if (!row) return {Reason::Unknown};
  const auto bush = VillageRows().GetBushData(clearingBushId);
  Rewards rewards;
  // Both reward lists go into one, so the room is checked for the two together and not for each
  // alone. Without a bush, the first list is empty.
  for (const Rewards& each : {bush ? bush->RewardItems : Rewards(), row->RewardItems})
    for (const Rewards::Reward& reward : each) rewards.Add(reward.RewardType, reward.RewardId, reward.RewardCount);
  return HasRoomFor(rewards, !bush && !row->IsRewardItemPiggy());
}

}  // namespace talvora::Actions
