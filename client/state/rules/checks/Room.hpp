// Checks whether there is room for rewards.
#pragma once

#include "client/masterdata/Rewards.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora {

struct GatherYield;

// Returns the inventory in the village that stores a reward, or Material if none does.
InventoryType InventoryFor(const Rewards::Reward& reward);

namespace Actions {

// Check the room in the village. With `isPush`, items, piggies and birds may exceed the capacity, unless the inventory
// is already over it.
Verdict HasRoomFor(const Rewards::Reward& reward, bool isPush = false);
Verdict HasRoomFor(const Rewards& rewards, bool isPush = false);
// In the village, the same as HasRoomFor. On a map, most rewards need room in the cart instead.
Verdict HasRoomHere(const Rewards& rewards);
Verdict HasCartRoomFor(const GatherYield& load);                  // call only on a map
Verdict HasRoomForItem(std::int32_t itemId, std::int64_t count);  // Amount in the verdict: missing room

}  // namespace Actions
}  // namespace talvora
