// What a player may do in his piggy camp.
#pragma once

#include <map>

#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// A baby starts to grow into a collector or a maker.
inline constexpr std::int32_t BabyPiggyId = 1;
Verdict CanGrowPiggy(PiggyType type, std::int32_t babyId = BabyPiggyId);

// Gems for it now: none once it is grown, or while the tutorial shows how.
std::int32_t FinishGrowthPrice(std::int32_t growId);
Verdict CanFinishGrowth(std::int32_t growId);

// One piggy of `materialId` for the experience of the kind `piggyId`.
Verdict CanFeedPiggy(std::int32_t piggyId, std::int32_t materialId);

using PiggySale = std::map<std::int32_t, std::int32_t>;  // counts by piggy id
std::int64_t GoldFor(const PiggySale& sale);
Verdict CanSellPiggies(const PiggySale& sale);

}  // namespace talvora::Actions
