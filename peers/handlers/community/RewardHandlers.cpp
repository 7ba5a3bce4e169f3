#include <algorithm>

#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/Calendar.hpp"
#include "peers/player/Mailbox.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {
namespace {

using Category = PlayerTables::RewardCategory;

bool IsVideo(const Proto_Reward& claim) {
  const auto row = PlayerRows().GetReward(claim.RewardIndex);
  return row && row->Category == Category::Cinema;
}

// Returns the rewards that the player has claimed, the oldest first. Removes claims for videos that were watched on
// earlier days.
std::vector<Proto_Reward>& GetClaimedRewards(ActingPlayer& player) {
  auto& claims = player.Record.Rewards.Rewards;
  std::erase_if(claims, [&](const Proto_Reward& claim) {
    return IsVideo(claim) && DayOf(claim.RewardTime) != DayOf(player.Session.Now);
  });
  return claims;
}

// Refuses the request unless this is the next video in the table, and the pause after the previous one is over.
void CheckVideoClaimable(ActingPlayer& player, const PlayerTables::Reward& video) {
  std::vector<Proto_Reward> seen;
  std::ranges::copy_if(GetClaimedRewards(player), std::back_inserter(seen), IsVideo);
  const auto& videos = PlayerRows().GetRewardDatas(Category::Cinema);
  if (seen.size() >= videos.size() || videos[seen.size()]->Id != video.Id) {
    throw Refusal(NetworkResultCode::REQUEST_OUT_OF_SEQUENCE);
  }
  if (!seen.empty() && player.Session.Now < std::int64_t{seen.back().RewardTime} + video.End) {
    throw Refusal(NetworkResultCode::NOT_COMPLETE_YET);
  }
}

// The client credits rewards for levels and invitations from the answer. All others must be sent by mail.
std::vector<Proto_RewardInfo> Grant(ActingPlayer& player, const PlayerTables::Reward& row) {
  switch (row.Category) {
    case Category::LevelUp:
      if (player.Level() < row.Start) throw Refusal(NetworkResultCode::MIN_REQUIREMENT_NOT_MET);
      return player.Reward(row.RewardItems);
    case Category::InviteFriend:
      if (player.Session.State<Acquaintances>().Count < row.Start)
        throw Refusal(NetworkResultCode::MIN_REQUIREMENT_NOT_MET);
      return player.Reward(row.RewardItems);
    case Category::Cinema:
      CheckVideoClaimable(player, row);
      [[fallthrough]];
    case Category::AccountMapping:
    case Category::Review:
      return player.Session.State<Mailbox>().Deliver(row, player.Session.Now);
    default:
      throw Refusal(NetworkResultCode::METHOD_NOT_ALLOWED, "this reward can't be claimed with this request");
  }
}

// Claims a reward that players get only once, such as the one for a new level.
void Claim(ActingPlayer& player, const RewardAddRequest& request, RewardAddResponse& answer,
           const std::function<bool(std::int64_t)>& hasLinkedAccount) {
  const auto row = RequireRow(PlayerRows().GetReward(request.RewardIndex));
  if (std::ranges::count(GetClaimedRewards(player), row->Id, &Proto_Reward::RewardIndex) > 0) {
    throw Refusal(NetworkResultCode::DUPLICATE_REQUEST);
  }
  // Without a linked account, return no reward, but don't refuse the request. The client claims this reward at every
  // start, and a refusal would stop the game.
  if (row->Category == Category::AccountMapping && !hasLinkedAccount(player.Session.MemberId)) return;
  answer.RewardInfos = Grant(player, *row);
  answer.Reward.RewardIndex = row->Id;
  answer.Reward.RewardTime = static_cast<std::int32_t>(player.Session.Now);
  GetClaimedRewards(player).push_back(answer.Reward);
}

// Grants one reward per day, by the server's clock. A second request succeeds without a reward, because an error would
// stop the game.
void Attend(ActingPlayer& player, const AttendanceRequest&, AttendanceResponse& answer) {
  const auto& days = PlayerRows().GetRewardDatas(Category::Attendance);
  if (days.empty()) throw Refusal(NetworkResultCode::MISSING_MASTER_DATA);
  UserDataResponse& user = player.Record.User;
  if (user.AttendanceCount == 0 || DayOf(user.LastAttendanceTime) < DayOf(player.Session.Now)) {
    if (user.AttendanceCount >= std::ssize(days)) user.AttendanceCount = 0;
    const auto& day = days[static_cast<std::size_t>(user.AttendanceCount++)];
    answer.RewardInfos = player.Session.State<Mailbox>().Deliver(*day, player.Session.Now);
    user.LastAttendanceTime = static_cast<std::int32_t>(player.Session.Now);
    player.Count(ActingPlayer::ActionTypes::AttendanceComboMaxCount, -1);
  }
  answer.AttendanceCount = user.AttendanceCount;
  answer.LastAttendanceTime = user.LastAttendanceTime;
}

}  // namespace

void AddRewardHandlers(PlayerHandlers& handlers, const std::function<bool(std::int64_t)>& hasLinkedAccount) {
  handlers.On<RewardListRequest>([](ActingPlayer& player, const RewardListRequest&, RewardListResponse& answer) {
    answer.Rewards = GetClaimedRewards(player);
  });
  handlers.On<RewardAddRequest>([=](ActingPlayer& player, const auto& request, auto& answer) {
    Claim(player, request, answer, hasLinkedAccount);
  });
  handlers.On<AttendanceRequest>(Attend);
}

}  // namespace talvora
