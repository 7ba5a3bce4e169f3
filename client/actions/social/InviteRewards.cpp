/*
 * Finds the next claimable reward for friends who play, and claims it from the server. A claim is
 * recorded in PlayerRecords, where the lookup tests which rows to pass over.
 */
#include "client/actions/social/InviteRewards.hpp"

#include "client/actions/Verdict.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora::Actions {

InviteReward FindPendingInviteReward(std::int64_t playingFriends) {
  for (const auto& row : PlayerRows().GetRewardDatas(PlayerTables::RewardCategory::InviteFriend)) {
    // With 5 playing friends, a row with Start 10 is skipped, and so is one with Start 3 that
    // already has a record. The first row left wins, so the table's order matters.
    if (row->Start > playingFriends || PlayerRecords().GetRewardData(row->Id)) continue;
    const Rewards::Reward* first = row->RewardItems.Item(0);
    return {row->Id, first ? first->RewardCount : 0, row->Start};
  }
  return {};
}

Reply<Rewards> ClaimInviteReward(const InviteReward& reward) {
  // The lookup's empty result has Count 0 and ends here, without a request.
  if (reward.Count < 1) return LogAndRefuse<Rewards>();
  RewardAddRequest request;
  request.RewardIndex = reward.Index;
  return Ask(request, {.ShowWaiting = true}, [](const RewardAddResponse& answer) {
    PlayerRecords().AddRewardData(answer.Reward);
    const Rewards rewards(answer.RewardInfos);
    Self().Reward(rewards);
    if (rewards.IsSendedMailBox()) PlayerRecords().OnMailArrived();
    return rewards;
  });
}

}  // namespace talvora::Actions
