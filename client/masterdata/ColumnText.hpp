// What is written in the text columns of a table.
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

// A whole number, with blanks around it.
std::optional<std::int32_t> ParseId(std::string_view text);
// The numbers between any of the separators; everything else is passed over.
std::vector<std::int32_t> ParseIds(std::string_view text, std::string_view separators);

// "x;y;z". The origin for anything else; numbers after the third don't matter.
Vec3 ParseOffset(std::string_view text, char separator = ';');

// Exactly in the form of a pattern such as "yyyy-MM-dd_HH:mm:ss". What the pattern leaves out is that of 1970.
std::optional<DateTime> ParseDateTime(std::string_view text, std::string_view pattern);

// The address if a browser may open it, else nothing.
std::string WebAddress(const std::string& text);
// The name of a setting if it is made of letters, digits and "_", else nothing.
std::string SettingName(const std::string& text);

}  // namespace talvora
