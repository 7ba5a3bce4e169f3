/*
 * Finds texts by key and names by index.
 */
#include "client/masterdata/RowPtr.hpp"

#include <algorithm>

#include "client/foundation/text/TextManager.hpp"

namespace talvora {

std::string LocalisedText(const std::string& key) {
  return key.empty() ? std::string() : TextManager::Instance().GetText(key);
}

const std::string& NameAt(const std::vector<std::string>& names, std::int32_t index) {
  static const std::string none;
  if (names.empty()) return none;
  // Raise negatives to 0 before converting to size_t, or -1 would select the last name instead of
  // the first.
  return names[std::clamp<std::size_t>(std::max(index, 0), 0, names.size() - 1)];
}

}  // namespace talvora
