#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace talvora::Zumbra {

// A UTF-8 string. Optional, because the library distinguishes null from an empty string.
using Text = std::optional<std::string>;
using Texts = std::vector<Text>;
using TextMap = std::map<Text, Text>;
using Bytes = std::vector<std::uint8_t>;

}  // namespace talvora::Zumbra
