// What keeps a row of the carts' table from the player. Its column CartTypeUnlock_Type says what its type waits for.
#pragma once

#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/carts/common/Shorthands.hpp"

namespace talvora::CartLocks {

inline bool GoesByPlayerLevel(const CartRow& row) { return row.CartTypeUnlock_Type == 1; }
inline bool GoesByStarBottle(const CartRow& row) { return row.CartTypeUnlock_Type == 2; }

inline bool WaitsForLevel(const CartRow& row) { return Self().Level() < row.UnlockLevel; }
inline bool WaitsForStarBottle(const CartRow& row) {
  return GoesByStarBottle(row) &&
         Buildings().GetUniqueBuildingDataLevel(BuildingState::BuildingType::StarBottle) < row.CartTypeUnlock_Value;
}
inline bool WaitsForType(const CartRow& row) {
  return WaitsForStarBottle(row) || (GoesByPlayerLevel(row) && Self().Level() < row.CartTypeUnlock_Value);
}

}  // namespace talvora::CartLocks
