// Visiting friends' villages. In each village, friends can leave gems in a nest for the owner to collect.
#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"

namespace talvora::Actions {

// Fetches another player's village and makes it the current one. The caller must rebuild the scene.
Reply<> Visit(std::int64_t userId, bool showAlert = false);

Verdict CanCollectGems();
// Collects the gems in the player's own nest. Fetches the list of givers first, because there may be new ones.
Reply<Gains> CollectGems();

Verdict CanSendGem();
// Leaves a gem in the nest of the visited village.
Reply<> SendGem();

struct CaughtPiggy {
  Rewards Reward;  // as listed by the server, even if there was no room
  Gains Gained;
  std::int32_t TodayCaptureCount = 0;
};
Verdict CanCatchPiggy();
// Catches the piggy that swims past the visited village.
Reply<CaughtPiggy> CatchPiggy();

}  // namespace talvora::Actions
