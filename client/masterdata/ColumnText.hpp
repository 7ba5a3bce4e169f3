// Parses the text columns of tables.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/foundation/time/Timer.hpp"
#include "engine/base/Math.hpp"

namespace talvora {

std::vector<std::string> SplitText(std::string_view text, char separator);

// Parses a whole number. Blanks around it are allowed.
std::optional<std::int32_t> ParseId(std::string_view text);
// Splits the text at each of the separators, and returns the pieces that are numbers.
std::vector<std::int32_t> ParseIds(std::string_view text, std::string_view separators);

// Parses "x;y;z", and ignores further numbers. Returns the origin for any other text.
Vec3 ParseOffset(std::string_view text, char separator = ';');

// Parses a time that exactly matches a pattern such as "yyyy-MM-dd_HH:mm:ss". If the pattern has no date, the result is
// on 1970-01-01.
std::optional<DateTime> ParseDateTime(std::string_view text, std::string_view pattern);

// Returns the address if it starts with "http://" or "https://", otherwise an empty string.
std::string WebAddressOrEmpty(const std::string& text);
// Returns the name if it consists of letters, digits and "_", otherwise an empty string.
std::string SettingNameOrEmpty(const std::string& text);

}  // namespace talvora
