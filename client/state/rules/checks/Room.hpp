// Whether there is room for a reward.
#pragma once

#include "client/masterdata/Rewards.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora {

struct GatherYield;

// The inventory that a reward goes to at home. Material where there is none.
InventoryType InventoryFor(const Rewards::Reward& reward);

namespace Actions {

// At home. With `isPush` it is enough that nothing is over its limit yet.
Verdict NeedsRoomFor(const Rewards::Reward& reward, bool isPush = false);
Verdict NeedsRoomFor(const Rewards& rewards, bool isPush = false);
// Where he is: on a map most of it goes aboard.
Verdict NeedsRoomHere(const Rewards& rewards);
Verdict NeedsPlacesFor(const GatherYield& load);                    // only on a map
Verdict NeedsRoomForItem(std::int32_t itemId, std::int64_t count);  // Amount: how many places are missing

}  // namespace Actions
}  // namespace talvora
