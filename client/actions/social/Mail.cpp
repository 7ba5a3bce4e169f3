/*
 * Claims one mail, or all mails of one kind, and credits what the server lists in its answer
 * instead of what the client expected.
 */
#include "client/actions/social/Mail.hpp"

#include "client/actions/Costs.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora::Actions {

// ClaimMail doesn't run this check itself, so a caller that needs it has to call it first.
Verdict CanClaimMail(const Rewards::Reward& attachment) { return HasRoomFor(attachment); }

Reply<Proto_MailReward> ClaimMail(std::int32_t mailId) {
  MailReceiveRequest request;
  request.MailId = mailId;
  return Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true}, [](const MailReceiveResponse& answer) {
    // Only record friend points in the action history. ClaimAllMail records all rewards.
    const Rewards::Reward reward(answer.Reward.RewardInfo);
    Self().Reward(reward, true, reward.RewardType == RewardType::FriendPoint);
    return answer.Reward;
  });
}

Reply<std::vector<Proto_MailReward>> ClaimAllMail(CommunityTables::Mail::MailKind kind) {
  MailAllReceiveRequest request;
  request.MailKind = static_cast<std::uint8_t>(kind);
  return Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true}, [](const MailAllReceiveResponse& answer) {
    // Credits mail by mail, so an empty answer changes nothing and still completes as a success.
    for (const Proto_MailReward& mail : answer.Rewards) Self().Reward(Rewards(mail.RewardInfo));
    return answer.Rewards;
  });
}

}  // namespace talvora::Actions
