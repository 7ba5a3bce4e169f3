/*
 * Clears a cloud by reporting the unlock to the server, then paying its goods, recording the bush
 * as unlocked and reserving the rewards, which return to the caller as gains.
 */
#include "client/actions/map/Clouds.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BushState.hpp"

namespace talvora::Actions {

ActionResult ClearCloud(std::int32_t bushId) {
  if (const Verdict verdict = CanClearCloud(bushId); !verdict) return LogIfRefused(verdict);
  const auto cloud = VillageRows().GetBushData(bushId);
  BushUnlockRequest request;
  request.BushId = static_cast<std::uint16_t>(bushId);
  Report(request);
  cloud->UseGoods();
  Bushes().AddUnlockedBushData(bushId);
  Count(ActionTypes::CloudRemoveCount);

  Gains gains;
  for (const Rewards::Reward& reward : cloud->RewardItems) {
    // Rewards of this type are never reserved here, so the returned gains don't mention them.
    if (reward.RewardType == RewardType::BushItemBox) continue;
    const Reservation token = Self().Reserve(reward, false, true);
    // The gain carries the token's amount, not the reward's own count, and a token of 0 adds no
    // gain.
    const auto count = static_cast<std::int32_t>(token.Amount());
    if (count > 0) gains.push_back({{reward.RewardType, reward.RewardId, count}, token});
  }
  return gains;
}

}  // namespace talvora::Actions
