#pragma once

#include <algorithm>
#include <cstdint>

namespace talvora {

// Returns the id for a new building, item box and so on: the highest id in use plus one. Client and server must choose
// the same id, because the client creates new objects before it reports them. `idOf` returns the id of a record.
template <class Records, class IdOf>
std::int32_t NextUniqueId(const Records& records, const IdOf& idOf) {
  std::int32_t highest = 0;
  for (const auto& record : records) highest = std::max<std::int32_t>(highest, idOf(record));
  return highest + 1;
}

// Returns 1 for the player's first building of a kind, 2 for the second, and so on. Prices and times depend on it.
// `copies` must contain the player's buildings of this kind, sorted by id. The building with `uniqueId` may be missing.
template <class Records, class IdOf>
std::int32_t BuildIndexOf(std::int32_t uniqueId, const Records& copies, const IdOf& idOf) {
  const auto notBefore =
      std::find_if(copies.begin(), copies.end(), [&](const auto& copy) { return idOf(copy) >= uniqueId; });
  return static_cast<std::int32_t>(notBefore - copies.begin()) + 1;
}

}  // namespace talvora
