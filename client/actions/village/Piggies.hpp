// What is done in the piggy camp.
#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Piggies.hpp"

namespace talvora::Actions {

Verdict GrowPiggy(PiggyType type);

// The server draws its trade: the id of the piggy that it has become, which is in the inventory then.
Reply<std::int32_t> FinishGrowth(std::int32_t growId);

// Gains: the player's experience.
Done FeedPiggy(std::int32_t piggyId, std::int32_t materialId);

// The gold is his at once.
Verdict SellPiggies(const PiggySale& sale);

}  // namespace talvora::Actions
