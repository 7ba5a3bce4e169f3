// Shortcuts to the cargo of a cart. Only tests call them.
#pragma once

#include "client/state/map/CartState.hpp"

namespace talvora {

// Fixes the cargo type to Unit, Piggy or BabyPiggy, so that a caller passes just a cart and plain
// numbers. Reads go through the cart's Cargo(), while changes go through the cart itself, and a
// new shortcut that changes cargo should take the same path. Ids, indexes and counts are passed on
// without a check here.
inline std::int64_t GetLoadedBabyPiggyCount(const CartState::Cart& cart, std::int32_t id) {
  return cart.Cargo().GetCount(CartCargo::LoadedType::BabyPiggy, id);
}
// The reverse lookup of GetLoadedUnitIndex. Index and id are both std::int32_t, so mixing them up
// still compiles.
inline std::int32_t GetLoadedUnitIdAtIndex(const CartState::Cart& cart, std::int32_t index) {
  return cart.Cargo().GetIdAtIndex(CartCargo::LoadedType::Unit, index);
}
inline std::int32_t GetLoadedUnitIndex(const CartState::Cart& cart, std::int32_t id) {
  return cart.Cargo().GetIndex(CartCargo::LoadedType::Unit, id);
}
inline std::int32_t GetLoadedPiggyIdAtIndex(const CartState::Cart& cart, std::int32_t index) {
  return cart.Cargo().GetIdAtIndex(CartCargo::LoadedType::Piggy, index);
}
inline std::int32_t GetLoadedPiggyIndex(const CartState::Cart& cart, std::int32_t id) {
  return cart.Cargo().GetIndex(CartCargo::LoadedType::Piggy, id);
}
inline void AddLoadedUnits(CartState::Cart& cart, std::int32_t id, std::int64_t count) {
  cart.AddLoaded(CartCargo::LoadedType::Unit, id, count);
}
inline void AddLoadedBabyPiggys(CartState::Cart& cart, std::int32_t id, std::int64_t count) {
  cart.AddLoaded(CartCargo::LoadedType::BabyPiggy, id, count);
}
inline void RemoveLoadedBabyPiggys(CartState::Cart& cart, std::int32_t id, std::int64_t count) {
  cart.RemoveLoaded(CartCargo::LoadedType::BabyPiggy, id, count);
}
// Unlike AddLoadedUnits, hands the cart's result back to the caller, and passes isCheckOver on
// unchanged.
inline std::int64_t AddLoadedUnitsAsync(CartState::Cart& cart, std::int32_t id, std::int64_t count, bool isCheckOver) {
  return cart.AddLoadedAsync(CartCargo::LoadedType::Unit, id, count, isCheckOver);
}
inline std::int64_t AddLoadedPiggysAsync(CartState::Cart& cart, std::int32_t id, std::int64_t count, bool isCheckOver) {
  return cart.AddLoadedAsync(CartCargo::LoadedType::Piggy, id, count, isCheckOver);
}
// Takes the id before the count. Both are integers, so swapped arguments would compile too.
inline void PendingUnitsToInventory(CartState::Cart& cart, std::int32_t id, std::int64_t count) {
  cart.PendingToInventory(CartCargo::LoadedType::Unit, id, count);
}
inline void PendingPiggysToInventory(CartState::Cart& cart, std::int32_t id, std::int64_t count) {
  cart.PendingToInventory(CartCargo::LoadedType::Piggy, id, count);
}

}  // namespace talvora
