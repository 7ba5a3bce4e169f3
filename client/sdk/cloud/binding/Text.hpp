#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace talvora::Zumbra {

// UTF-8. Null and empty texts are different, because the library distinguishes them.
using Text = std::optional<std::string>;
using Texts = std::vector<Text>;
using TextMap = std::map<Text, Text>;
using Bytes = std::vector<std::uint8_t>;

}  // namespace talvora::Zumbra
