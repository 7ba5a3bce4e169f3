#pragma once

#include <algorithm>
#include <cstdint>

namespace talvora {

// The id of a new building, item box or the like: one more than the highest in use. Both ends number alike, because
// the client makes new ones before it tells the server. `idOf` reads the id of a record.
template <class Records, class IdOf>
std::int32_t NextUniqueId(const Records& records, const IdOf& idOf) {
  std::int32_t highest = 0;
  for (const auto& record : records) highest = std::max<std::int32_t>(highest, idOf(record));
  return highest + 1;
}

// Which copy of its kind a building is, from 1 on. Prices and times go by it. `copies` are in ascending order, with or
// without the building itself.
template <class Records, class IdOf>
std::int32_t BuildIndexOf(std::int32_t uniqueId, const Records& copies, const IdOf& idOf) {
  const auto notBefore =
      std::find_if(copies.begin(), copies.end(), [&](const auto& copy) { return idOf(copy) >= uniqueId; });
  return static_cast<std::int32_t>(notBefore - copies.begin()) + 1;
}

}  // namespace talvora
