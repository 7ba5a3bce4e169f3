// Rewards for daily attendance, for watching videos, for linking an account, and for ranks.
#pragma once

#include "client/masterdata/Rewards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

bool HasAttendedToday();
// The server mails the day's reward.
Reply<> Attend(bool sendImmediately);

struct VideoClaim {
  std::int32_t Time = 0;  // Unix seconds
  Rewards Mailed;
};
Reply<VideoClaim> ClaimVideoReward(std::int32_t rewardId);

// Claims the reward for linking the game to an account, which is mailed once. False if it has been claimed already. If
// the request fails, the next start claims it.
bool ClaimAccountReward(bool isDeferred);

struct RankingPrize {
  std::int32_t Rank = 0, Size = 0;  // the player's rank, and the number of players ranked
  Rewards Granted;
};
// Each is requested only once after loading the player, even if it fails. Failures aren't shown.
Reply<RankingPrize> ClaimMasterPrize(bool sendImmediately);
Reply<RankingPrize> ClaimWeeklyPrize(bool sendImmediately);
Reply<> ClaimDailyPrize(bool sendImmediately);  // sent by mail

}  // namespace talvora::Actions
