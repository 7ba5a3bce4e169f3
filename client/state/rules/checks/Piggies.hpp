// What a player can do in the piggy camp.
#pragma once

#include <map>

#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

inline constexpr std::int32_t BabyPiggyId = 1;
// A baby grows into a collector or a maker, so `type` must be COLLECT or MAKE.
Verdict CanGrowPiggy(PiggyType type, std::int32_t babyId = BabyPiggyId);

// Returns the price in gems for finishing the piggy's growth now. 0 if the piggy is grown, or during the tutorial about
// growing piggies.
std::int32_t FinishGrowthPrice(std::int32_t growId);
Verdict CanFinishGrowth(std::int32_t growId);

// Feeding spends one piggy of the kind `materialId`, and gives the kind `piggyId` experience.
Verdict CanFeedPiggy(std::int32_t piggyId, std::int32_t materialId);

using PiggySale = std::map<std::int32_t, std::int32_t>;  // counts by piggy id
std::int64_t GoldFor(const PiggySale& sale);
Verdict CanSellPiggies(const PiggySale& sale);

}  // namespace talvora::Actions
