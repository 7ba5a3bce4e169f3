/*
 * Checks the nesting in a flat scan before the parser sees the text, and reports failures as an
 * empty result instead of an exception.
 */
#include "engine/json/Json.hpp"

namespace talvora {
namespace {

// Counts open brackets outside strings: 64 levels pass, the 65th stops the scan. A backslash in a
// string skips the next character, so an escaped quote doesn't end the string.
bool isNestedTooDeeply(std::string_view text) {
  int depth = 0;
  bool isInString = false;
  for (std::size_t at = 0; at < text.size(); ++at) {
    const char letter = text[at];
    if (letter == '"')
      isInString = !isInString;
    else if (isInString && letter == '\\')
      ++at;
    else if (!isInString && (letter == ']' || letter == '}'))
      --depth;
    else if (!isInString && (letter == '[' || letter == '{') && ++depth > MaxJsonDepth)
      return true;
  }
  return false;
}

}  // namespace

std::optional<nlohmann::ordered_json> parseJson(std::string_view text) {
  if (isNestedTooDeeply(text)) return std::nullopt;
  auto json = nlohmann::ordered_json::parse(text, nullptr, false);
  if (json.is_discarded()) return std::nullopt;
  return std::optional<nlohmann::ordered_json>(std::in_place, std::move(json));
}

}  // namespace talvora
