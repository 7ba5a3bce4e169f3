// What friends leave in each other's villages, and what a visitor can do there.
#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"

namespace talvora::Actions {

// Fetches that player's village and makes it the one that is shown; the caller has the scene rebuilt.
Reply<> Visit(std::int64_t userId, bool showAlert = false);

// The gems in his own nest. The list of givers is fetched first: more may have come.
Verdict CanCollectGems();
Reply<Gains> CollectGems();

// Into the nest of the friend whom he visits.
Verdict CanSendGem();
Reply<> SendGem();

struct CaughtPiggy {
  Rewards Reward;  // as the server has named it, whether there was room or not
  Gains Gained;
  std::int32_t TodayCaptureCount = 0;
};
// The one that swims by the village that he visits.
Verdict CanCatchPiggy();
Reply<CaughtPiggy> CatchPiggy();

}  // namespace talvora::Actions
