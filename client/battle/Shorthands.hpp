// For the sources of the groups and their screens.
#pragma once

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

// Of the cart in use.
inline std::int64_t BirdsAboard() { return Data().GetCart() ? Data().GetCart()->TotalUnitCount() : 0; }
inline std::int64_t BirdsAboard(std::int32_t unitId) {
  return Data().GetCart() ? Data().GetCart()->GetLoadedUnitCount(unitId) : 0;
}

inline Object* TakeFromPool(std::string_view path) {
  return InstancePoolManager::Instance().PopOrInstantiateFromResources(path, true);
}

}  // namespace talvora
