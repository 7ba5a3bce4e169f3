// Rewards for daily attendance, for watching videos, for linking an account, and for places in the rankings.
#pragma once

#include "client/masterdata/Rewards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

bool HasAttendedToday();
// Reports that the player has opened the game today. The server sends the reward by mail.
Reply<> Attend(bool sendImmediately);

struct VideoClaim {
  std::int32_t Time = 0;  // Unix seconds
  Rewards Mailed;
};
Reply<VideoClaim> ClaimVideoReward(std::int32_t rewardId);

// Claims the reward for linking the game to an account, which the server sends by mail. If `isDeferred` is true, the
// request is sent with the next batch. Returns false if the reward has already been claimed.
bool ClaimAccountReward(bool isDeferred);

struct RankingPrize {
  std::int32_t Rank = 0, Size = 0;  // the player's rank, and the number of players ranked
  Rewards Granted;
};
// Claim a prize for the player's rank. If a request fails, no message is shown, and the game doesn't try again until
// its next start.
Reply<RankingPrize> ClaimMasterPrize(bool sendImmediately);
Reply<RankingPrize> ClaimWeeklyPrize(bool sendImmediately);
Reply<> ClaimDailyPrize(bool sendImmediately);  // sent by mail

}  // namespace talvora::Actions
