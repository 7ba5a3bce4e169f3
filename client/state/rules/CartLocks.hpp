// Conditions for buying a cart. CartTypeUnlock_Type says which condition applies to the cart's type.
#pragma once

#include "client/masterdata/tables/CartTables.hpp"
#include "client/state/rules/PlayerView.hpp"

namespace talvora::CartLocks {

inline bool RequiresPlayerLevel(const CartRow& row) { return row.CartTypeUnlock_Type == 1; }
inline bool RequiresStarBottle(const CartRow& row) { return row.CartTypeUnlock_Type == 2; }

// The next functions tell which carts look locked in the catalog. They treat a missing star bottle as one of level 1,
// but CanBuyCart requires a real one.
inline bool IsLockedByLevel(const CartRow& row) { return std::int64_t{Acting().Level()} < row.UnlockLevel; }
inline bool IsLockedByStarBottle(const CartRow& row) {
  return RequiresStarBottle(row) &&
         Acting().GetBuildingLevel(BuildingType::StarBottle).value_or(1) < row.CartTypeUnlock_Value;
}
inline bool IsLockedByType(const CartRow& row) {
  return IsLockedByStarBottle(row) ||
         (RequiresPlayerLevel(row) && std::int64_t{Acting().Level()} < row.CartTypeUnlock_Value);
}

}  // namespace talvora::CartLocks
