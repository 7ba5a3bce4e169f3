// What is done in the piggy camp.
#pragma once

#include <map>

#include "client/actions/Gains.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"

namespace talvora::Actions {

// A baby starts to grow into a collector or a maker.
Verdict CanGrowPiggy(PiggyTables::PiggyType type);
Verdict GrowPiggy(PiggyTables::PiggyType type);

// Gems for it now: none once it is grown, or while the tutorial shows how.
std::int32_t FinishGrowthPrice(std::int32_t growId);
Verdict CanFinishGrowth(std::int32_t growId);
// The server draws its trade: the id of the piggy that it has become, which is in the inventory then.
Reply<std::int32_t> FinishGrowth(std::int32_t growId);

// Gives one piggy of `materialId` for the experience of the kind `piggyId`. Gains: the player's experience.
Verdict CanFeedPiggy(std::int32_t piggyId, std::int32_t materialId);
Done FeedPiggy(std::int32_t piggyId, std::int32_t materialId);

using PiggySale = std::map<std::int32_t, std::int32_t>;  // counts by piggy id
std::int64_t GoldFor(const PiggySale& sale);
Verdict CanSellPiggies(const PiggySale& sale);
// The gold is his at once.
Verdict SellPiggies(const PiggySale& sale);

}  // namespace talvora::Actions
