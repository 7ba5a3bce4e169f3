#pragma once

#include <nlohmann/json.hpp>
#include <optional>
#include <string_view>

namespace talvora {

constexpr int MaxJsonDepth = 64;

// The one way in for JSON from a file, a server or another player. None for a text that isn't JSON, or whose arrays and
// objects nest deeper than MaxJsonDepth: copying, comparing or writing such a value would overflow the stack.
std::optional<nlohmann::ordered_json> parseJson(std::string_view text);

}  // namespace talvora
