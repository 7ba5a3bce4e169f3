// What the player gets for coming by, for watching a video, and for his places in the rankings.
#pragma once

#include "client/masterdata/Rewards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

bool HasAttendedToday();
// The day's reward comes by mail.
Reply<> Attend(bool sendImmediately);

struct VideoClaim {
  std::int32_t Time = 0;  // Unix seconds
  Rewards Mailed;
};
Reply<VideoClaim> ClaimVideoReward(std::int32_t rewardId);

// A thank-you by mail, once, for tying the game to an account. False where he has had it. Where it fails, the next
// start claims it.
bool ClaimAccountReward(bool isDeferred);

struct RankingPrize {
  std::int32_t Rank = 0, Size = 0;  // his place, and among how many
  Rewards Granted;
};
// Each is asked once for a loading of the player, whatever comes of it, and fails in silence.
Reply<RankingPrize> ClaimMasterPrize(bool sendImmediately);
Reply<RankingPrize> ClaimWeeklyPrize(bool sendImmediately);
Reply<> ClaimDailyPrize(bool sendImmediately);  // it comes by mail

}  // namespace talvora::Actions
