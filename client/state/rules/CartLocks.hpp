// Why a cart can't be bought yet. CartTypeUnlock_Type is the kind of requirement for the cart's type.
#pragma once

#include "client/masterdata/tables/CartTables.hpp"
#include "client/state/rules/PlayerView.hpp"

namespace talvora::CartLocks {

inline bool GoesByPlayerLevel(const CartRow& row) { return row.CartTypeUnlock_Type == 1; }
inline bool GoesByStarBottle(const CartRow& row) { return row.CartTypeUnlock_Type == 2; }

// For the catalogue, where a missing star bottle counts as one of level 1. CanBuyCart uses CartRow::IsLocked instead,
// which requires a star bottle.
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
