// What keeps a row of the carts' table from the player. Its column CartTypeUnlock_Type says what its type waits for.
#pragma once

#include "client/masterdata/tables/CartTables.hpp"
#include "client/state/rules/PlayerView.hpp"

namespace talvora::CartLocks {

inline bool GoesByPlayerLevel(const CartRow& row) { return row.CartTypeUnlock_Type == 1; }
inline bool GoesByStarBottle(const CartRow& row) { return row.CartTypeUnlock_Type == 2; }

// The catalogue shows these. A missing star bottle counts as one of the first level there, but never sells a cart:
// CartRow::IsLocked, by which CanBuyCart goes.
inline bool WaitsForLevel(const CartRow& row) { return std::int64_t{Acting().Level()} < row.UnlockLevel; }
inline bool WaitsForStarBottle(const CartRow& row) {
  return GoesByStarBottle(row) &&
         Acting().GetBuildingLevel(BuildingType::StarBottle).value_or(1) < row.CartTypeUnlock_Value;
}
inline bool WaitsForType(const CartRow& row) {
  return WaitsForStarBottle(row) ||
         (GoesByPlayerLevel(row) && std::int64_t{Acting().Level()} < row.CartTypeUnlock_Value);
}

}  // namespace talvora::CartLocks
