#include "client/actions/social/InviteRewards.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/protocol/messages/community/Notices.hpp"

namespace talvora::Actions {

InviteReward PendingInviteReward(std::int64_t playingFriends) {
  for (const auto& row : Tables().GetRewardDatas(MasterData::RewardCategory::InviteFriend)) {
    if (row->Start > playingFriends || Data().GetRewardData(row->Id)) continue;
    const Rewards::Reward* first = row->RewardItems.Item(0);
    return {row->Id, first ? first->RewardCount : 0, row->Start};
  }
  return {};
}

Reply<Rewards> ClaimInviteReward(const InviteReward& reward) {
  if (reward.Count < 1) return NotAllowed<Rewards>();
  RewardAddRequest request;
  request.RewardIndex = reward.Index;
  return Ask(request, {.ShowWaiting = true}, [](const RewardAddResponse& answer) {
    Data().AddRewardData(answer.Reward);
    const Rewards rewards(answer.RewardInfos);
    Self().Reward(rewards);
    if (rewards.IsSendedMailBox()) Data().OnMailArrived();
    return rewards;
  });
}

}  // namespace talvora::Actions
