/*
 * Claims rewards from the server and records in the player's state what was claimed. Attendance,
 * video, account and daily ranking rewards arrive by mail, so their callbacks at most announce new
 * mail, whereas the master and weekly prizes are added to the player's goods at once. The three
 * ranking claims share AskForPrize, which remembers that the question was asked.
 */
#include "client/actions/social/Claims.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/community/Rankings.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora::Actions {
namespace {

// Sets the flag `wasAsked` in `then`, which also runs after a refusal, whereas `apply` only runs
// with a successful answer. This is what stops further attempts after a failure.
template <class Request, class Apply>
auto AskForPrize(bool PlayerState::Player::* wasAsked, bool sendImmediately, Apply apply) {
  auto reply = Ask(Request(), {.SendImmediately = sendImmediately, .ShowAlert = false}, apply);
  reply.then(Game(), [wasAsked] { Self().*wasAsked = true; });
  return reply;
}

// Only for prizes that the server doesn't mail. Using it for a mailed prize would show the player
// goods that are still in the mail.
template <class Response>
RankingPrize GrantPrize(const Response& answer) {
  RankingPrize prize{answer.rank, answer.size, Rewards(answer.Reward)};
  Self().Reward(prize.Granted);
  return prize;
}

RewardAddRequest MakeRewardAddRequest(std::int32_t rewardId) {
  RewardAddRequest request;
  request.RewardIndex = rewardId;
  return request;
}

// The stored reward data is what ClaimAccountReward looks up to see that a reward was already
// claimed.
void StoreMailedReward(const RewardAddResponse& answer) {
  PlayerRecords().AddRewardData(answer.Reward);
  PlayerRecords().OnMailArrived();
}

}  // namespace

bool HasAttendedToday() {
  // The count is tested first, because without any attendance the stored time says nothing.
  return Self().GetAttendanceCount() > 0 && Timer::IsLocalToday(Self().GetLastAttendanceTime());
}

Reply<> Attend(bool sendImmediately) {
  AttendanceRequest request;
  request.Time = static_cast<std::int32_t>(Timer::GetUnixTime());
  return Ask(request,
             {.SendImmediately = sendImmediately, .ShowWaiting = sendImmediately, .ShowAlert = sendImmediately},
             [sendImmediately](const AttendanceResponse& answer) {
               // The server also reports success for a day that it has already counted.
               const bool isNewDay = answer.AttendanceCount != Self().GetAttendanceCount();
               // `isNewDay` must be computed before the new count is stored, or the two would
               // always be equal. If 4 is stored and the server answers 5, the day is counted; if
               // it answers 4 again, only the time is refreshed.
               if (isNewDay) Count(ActionTypes::AttendanceComboMaxCount);
               Self().SetAttendanceCount(answer.AttendanceCount);
               Self().SetLastAttendanceTime(answer.LastAttendanceTime);
               if (isNewDay && sendImmediately)
                 PlayerRecords().OnMailArrived();  // not needed at startup, which fetches the mail count itself
             });
}

Reply<VideoClaim> ClaimVideoReward(std::int32_t rewardId) {
  if (!PlayerRows().GetReward(rewardId)) return LogAndRefuse<VideoClaim>();
  return Ask(MakeRewardAddRequest(rewardId), {.IsOnErrorRestart = true, .ShowWaiting = true},
             [](const RewardAddResponse& answer) {
               StoreMailedReward(answer);
               return VideoClaim{answer.Reward.RewardTime, Rewards(answer.RewardInfos)};
             });
}

bool ClaimAccountReward(bool isDeferred) {
  const auto& rewards = PlayerRows().GetRewardDatas(PlayerTables::RewardCategory::AccountMapping);
  // The test for an empty list must come first, because `front` needs an element. Only the first
  // reward of the category is ever claimed.
  if (rewards.empty() || PlayerRecords().GetRewardData(rewards.front()->Id)) return false;
  const RewardAddRequest request = MakeRewardAddRequest(rewards.front()->Id);
  if (isDeferred)
    Report(request);
  else
    Ask(request, {.ShowWaiting = true, .ShowAlert = false}, StoreMailedReward);
  // True means that the request was handed over, not that the server has granted the reward.
  return true;
}

Reply<RankingPrize> ClaimMasterPrize(bool sendImmediately) {
  return AskForPrize<GetMasterRewardRequest>(&PlayerState::Player::IsRewardMasterDay, sendImmediately,
                                             GrantPrize<GetMasterRewardResponse>);
}

Reply<RankingPrize> ClaimWeeklyPrize(bool sendImmediately) {
  return AskForPrize<GetWeeklyRewardRequest>(&PlayerState::Player::IsRewardWeekly, sendImmediately,
                                             GrantPrize<GetWeeklyRewardResponse>);
}

// The flag of the daily prize is IsRewardWeeklyDay, which is easily confused with IsRewardWeekly
// of the weekly prize. The callback is empty because the goods come by mail.
Reply<> ClaimDailyPrize(bool sendImmediately) {
  return AskForPrize<GetDailyRewardRequest>(&PlayerState::Player::IsRewardWeeklyDay, sendImmediately,
                                            [](const GetDailyRewardResponse&) {});
}

}  // namespace talvora::Actions
