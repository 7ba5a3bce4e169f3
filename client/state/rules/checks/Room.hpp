// Whether there is room for a reward.
#pragma once

#include "client/masterdata/Rewards.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora {

enum class RewardErrorCode : std::int32_t {
  None = 0,
  CurrenyMax = 1,
  NotEnoughInventorySpaceBabyPiggy = 2,
  NotEnoughInventorySpaceCollectPiggy = 3,
  NotEnoughInventorySpaceMakePiggy = 4,
  NotEnoughInventorySpaceMaterial = 5,
  NotEnoughInventorySpaceProduct = 6,
  NotEnoughInventorySpaceItem = 7,
  NotEnoughInventorySpaceUnit = 8,
  NonEnoughInventoryDeco = 9,
  NonEnoughInventoryCart = 10,
  BuffOverTime = 11,
};
// With `isPush` it is enough that nothing is over its limit yet.
RewardErrorCode CheckReward(const Rewards::Reward& reward, bool isPush);
// The first that has none.
RewardErrorCode CheckRewards(const Rewards& rewards, bool isPush);

// The inventory that a reward goes to, or that it has no room in. Material where there is none.
InventoryType InventoryFor(const Rewards::Reward& reward);
InventoryType InventoryFor(RewardErrorCode code);

namespace Actions {

Verdict NeedsRoomFor(const Rewards::Reward& reward, bool isPush = false);
Verdict NeedsRoomFor(const Rewards& rewards, bool isPush = false);
Verdict NeedsRoomForItem(std::int32_t itemId, std::int64_t count);  // Amount: how many places are missing

}  // namespace Actions
}  // namespace talvora
