/*
 * Turns the text of an animation event into key-value pairs and reads typed values from them.
 * TryParse splits the text at ';' and '=' and refills the stored pairs. The getters look up a key
 * in the pairs of the latest TryParse, so call that first. Numbers are converted only when a
 * getter asks, so TryParse accepts a value that its getter can't read.
 */
#include "client/fx/animevents/ArgParser.hpp"

#include <algorithm>
#include <cmath>

#include "engine/assets/AssetPath.hpp"
#include "engine/base/ParseNumber.hpp"

namespace talvora {
namespace {

// The pieces are views into `text`, so they mustn't outlive it. Empty pieces are kept: "a;;b"
// gives "a", "" and "b", and an empty text gives one empty piece.
std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> pieces;
  for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) {
    pieces.push_back(text.substr(0, end));
  }
  pieces.push_back(text);
  return pieces;
}

std::string_view Trim(std::string_view text) {
  const std::size_t first = text.find_first_not_of(" \t");
  return first == text.npos ? "" : text.substr(first, text.find_last_not_of(" \t") - first + 1);
}

template <class Number>
std::optional<Number> ToNumber(std::string_view text) {
  const auto number = parseNumberLeniently<Number>(text);
  return number && std::isfinite(*number) ? number : std::nullopt;
}

}  // namespace

std::optional<Vec3> StringToVector3(std::string_view text) {
  // A text that passes both tests has at least two characters, so the subtraction can't wrap
  // around.
  if (text.starts_with('(') && text.ends_with(')')) text = text.substr(1, text.size() - 2);
  const auto pieces = Split(text, ',');
  if (pieces.size() < 3) return std::nullopt;
  const auto x = ToNumber<float>(pieces[0]), y = ToNumber<float>(pieces[1]), z = ToNumber<float>(pieces[2]);
  return x && y && z ? std::optional(Vec3(*x, *y, *z)) : std::nullopt;
}

bool ArgParser::TryParse(std::string_view text) {
  args_.clear();
  for (const std::string_view part : Split(text, ';')) {
    auto pieces = Split(part, '=');
    // Dropping empty pieces makes "level==2" a valid pair, while "level=" has one piece left and
    // is skipped. Its getter then returns the fallback.
    std::erase(pieces, std::string_view());
    if (pieces.size() != 2) continue;
    // Spaces count here: in "level=1; level=2" the second key is " level", which isn't a
    // duplicate.
    if (Find(pieces[0])) {
      args_.clear();
      return false;
    }
    args_.emplace_back(pieces[0], pieces[1]);
  }
  return true;
}

// The pointer is valid only until the next TryParse.
const std::string* ArgParser::Find(std::string_view key) const {
  const auto found = std::ranges::find_if(args_, [&](const auto& pair) { return pair.first == key; });
  return found == args_.end() ? nullptr : &found->second;
}

std::string ArgParser::GetString(std::string_view key, std::string_view fallback) const {
  const std::string* text = Find(key);
  return text ? *text : std::string(fallback);
}

std::int32_t ArgParser::GetInt(std::string_view key, std::int32_t fallback) const {
  const std::string* text = Find(key);
  return text ? ToInt(*text).value_or(0) : fallback;
}

float ArgParser::GetFloat(std::string_view key, float fallback) const {
  const std::string* text = Find(key);
  return text ? ToNumber<float>(*text).value_or(0) : fallback;
}

bool ArgParser::GetBool(std::string_view key, bool fallback) const {
  const std::string* text = Find(key);
  // Values such as "1" or "yes" are false, even if the fallback is true.
  return text ? AssetPath::toLower(Trim(*text)) == "true" : fallback;
}

std::optional<Vec3> ArgParser::GetVector3(std::string_view key, Vec3 fallback) const {
  const std::string* text = Find(key);
  return text ? StringToVector3(*text) : fallback;
}

std::optional<std::int32_t> ArgParser::ToInt(std::string_view text) { return ToNumber<std::int32_t>(text); }
std::optional<float> ArgParser::ToFloat(std::string_view text) { return ToNumber<float>(text); }

}  // namespace talvora
