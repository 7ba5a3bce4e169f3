/*
 * Grants rewards and records what was granted. Every path ends in Reserve, which credits some
 * types at once and holds the others with a token, so the caller decides through its `Gains` when
 * those are credited.
 */
#include "client/actions/Gains.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora::Actions {
namespace {

// If false, the reward is credited immediately.
bool CanBeReserved(RewardType type) {
  return type != RewardType::Buff && type != RewardType::PlayerIcon && type != RewardType::Deco &&
         type != RewardType::Cart;
}

std::int64_t Reserve(Gains& gains, Rewards::Reward reward, bool isCheckOver) {
  if (!CanBeReserved(reward.RewardType)) {
    Self().Reward(reward);
    gains.push_back({reward, {}});
    return reward.RewardCount;
  }
  const Reservation token = Self().Reserve(reward, true, isCheckOver);
  // The gain shows what was reserved, not what was asked: 10 with room for 6 becomes 6. With room
  // for none, no gain is added.
  reward.RewardCount = reward.InventoryAddCount = static_cast<std::int32_t>(token.Amount());
  if (token.Amount() > 0) gains.push_back({reward, token});
  return token.Amount();
}

}  // namespace

std::int64_t Grant(Gains& gains, const Rewards::Reward& reward) {
  Rewards::Reward numbered = reward;
  // Each granted decoration needs a building id of its own, so a copy is numbered.
  if (reward.RewardType == RewardType::Deco) numbered.RewardValue1 = Buildings().MakeBuildingUniqueId();
  return Reserve(gains, numbered, true);
}

Gains Grant(const Rewards& rewards) {
  Gains gains;
  for (const Rewards::Reward& reward : rewards) Grant(gains, reward);
  return gains;
}

Gains GrantExp(std::int32_t exp) {
  Gains gains;
  Grant(gains, {RewardType::Exp, 0, exp});
  return gains;
}

Gains GrantFromResponse(const Rewards& rewards) {
  if (rewards.IsSendedMailBox()) PlayerRecords().OnMailArrived();
  Gains gains;
  for (Rewards::Reward reward : rewards) {
    // Of 10 with an InventoryAddCount of 6, only 6 are reserved.
    reward.RewardCount = reward.InventoryAddCount;
    Reserve(gains, reward, false);
  }
  return gains;
}

}  // namespace talvora::Actions
