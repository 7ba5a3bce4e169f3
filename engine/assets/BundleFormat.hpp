#pragma once

#include <cstddef>
#include <string_view>

namespace talvora::BundleFormat {

// A bundle starts with the mark, the number of assets (4 bytes) and the offset of their data (8 bytes). An entry for
// each asset follows: kind (1 byte), length of the name (2), name, offset (8) and size (8). Then comes the data. All
// numbers are little-endian.
inline constexpr std::string_view Mark = "TALVORA1";
inline constexpr std::size_t HeadSize = 8 + 4 + 8;
inline constexpr std::size_t EntrySize = 1 + 2 + 8 + 8;
inline constexpr std::size_t LongestName = 500;

}  // namespace talvora::BundleFormat
