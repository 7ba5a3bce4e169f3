#pragma once

#include <nlohmann/json.hpp>
#include <optional>
#include <string_view>

namespace talvora {

constexpr int MaxJsonDepth = 64;

// Parses JSON. Use it for all JSON from files, servers or other players. Returns nothing if the text is invalid or
// nested deeper than MaxJsonDepth, because processing such a value could overflow the stack.
std::optional<nlohmann::ordered_json> parseJson(std::string_view text);

}  // namespace talvora
