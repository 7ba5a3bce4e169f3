#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace talvora::Zumbra {

// UTF-8. The library tells a null text from an empty one, so the binding does too.
using Text = std::optional<std::string>;
using Texts = std::vector<Text>;
using TextMap = std::map<Text, Text>;
using Bytes = std::vector<std::uint8_t>;

}  // namespace talvora::Zumbra
