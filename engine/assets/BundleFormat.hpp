#pragma once

#include <cstddef>
#include <string_view>

namespace talvora::BundleFormat {

// A bundle begins with the mark, the number of assets (4 bytes) and the place where their data starts (8 bytes).
// For each asset follow its kind (1), name (2 for the length), place (8) and size (8); then the data. All numbers
// are little-endian.
inline constexpr std::string_view Mark = "TALVORA1";
inline constexpr std::size_t HeadSize = 8 + 4 + 8;
inline constexpr std::size_t EntrySize = 1 + 2 + 8 + 8;
inline constexpr std::size_t LongestName = 500;

}  // namespace talvora::BundleFormat
