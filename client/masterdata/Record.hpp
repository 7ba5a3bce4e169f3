#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/OrderedMap.hpp"
#include "engine/base/Masked.hpp"

namespace talvora {

// A row of a table as the game reads it; null for a row that isn't there. Whoever keeps one sees the same values after
// the tables were loaded anew. Values that are stored are fields; texts in the player's language and anything that
// depends on the player are functions.
template <class T>
using Record = std::shared_ptr<const T>;

template <class T>
using RecordList = std::vector<Record<T>>;

using IdList = std::vector<std::int32_t>;

// An enumeration value that never lies in memory in its plain form. Used like the value itself.
template <class Enum>
class MaskedEnum {
 public:
  explicit MaskedEnum(std::int32_t value) : value_(value) {}
  operator Enum() const { return Enum{static_cast<std::int32_t>(value_)}; }

 private:
  Masked<std::int32_t> value_;
};

// The text of a key in the current language.
std::string LocalText(const std::string& key);

// The last name for an index beyond the list; empty where there is none.
const std::string& NameAt(const std::vector<std::string>& names, std::int32_t index);

}  // namespace talvora
