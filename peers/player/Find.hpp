#pragma once

#include <algorithm>
#include <cstdint>

namespace talvora {

// Returns the record with this id, or null: Find(record.Units.UnitList, &Proto_Unit::UnitId, 2).
template <class Records, class Key>
auto* Find(Records& records, Key Records::value_type::* key, std::int64_t id) {
  const auto found = std::ranges::find(records, id, key);
  return found == records.end() ? nullptr : &*found;
}

}  // namespace talvora
