// Helpers for monster groups and the battle screen.
#pragma once

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/state/map/CartState.hpp"

namespace talvora {

// Both overloads give 0 when there is no cart, so callers needn't check GetCart first. This one
// totals the whole load, the other counts one kind.
inline std::int64_t CountBirdsInCart() { return Carts().GetCart() ? Carts().GetCart()->TotalUnitCount() : 0; }
inline std::int64_t CountBirdsInCart(std::int32_t unitId) {
  return Carts().GetCart() ? Carts().GetCart()->GetLoadedUnitCount(unitId) : 0;
}

inline Object* SpawnFromPool(std::string_view path) {
  return InstancePoolManager::Instance().PopOrInstantiateFromResources(path, true);
}

}  // namespace talvora
