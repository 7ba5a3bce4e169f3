#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/OrderedMap.hpp"
#include "engine/base/Masked.hpp"

namespace talvora {

// A table row, or null if there is no such row. Rows never change: after the tables are loaded again, a stored RowPtr
// still has the old values. Columns are fields. Texts in the player's language and values that depend on the player are
// functions.
template <class T>
using RowPtr = std::shared_ptr<const T>;

template <class T>
using RowList = std::vector<RowPtr<T>>;

using IdList = std::vector<std::int32_t>;

// An enumeration value that is masked in memory. Converts to the plain value.
template <class Enum>
class MaskedEnum {
 public:
  explicit MaskedEnum(std::int32_t value) : value_(value) {}
  operator Enum() const { return Enum{static_cast<std::int32_t>(value_)}; }

 private:
  Masked<std::int32_t> value_;
};

// Returns the text for `key` in the current language, or the key itself if there is no such text.
std::string LocalisedText(const std::string& key);

// Returns the name at an index, or the last name if the index is too high. Empty if there are no names.
const std::string& NameAt(const std::vector<std::string>& names, std::int32_t index);

}  // namespace talvora
