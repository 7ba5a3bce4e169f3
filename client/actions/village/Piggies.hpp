// Actions in the piggy camp.
#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Piggies.hpp"

namespace talvora::Actions {

Verdict GrowPiggy(PiggyType type);

// Returns the id of the adult piggy, whose kind the server chooses. The piggy has already been added to the inventory.
Reply<std::int32_t> FinishGrowth(std::int32_t growId);

// Feeds a piggy of the kind `materialId` to the kind `piggyId`. This gives experience to that kind and to the player.
ActionResult FeedPiggy(std::int32_t piggyId, std::int32_t materialId);

// The gold is credited immediately.
Verdict SellPiggies(const PiggySale& sale);

}  // namespace talvora::Actions
