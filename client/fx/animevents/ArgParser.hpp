#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

// Parses "(1, 2, 3)" or "1,2,3". Ignores further numbers. Empty if the text isn't a vector.
std::optional<Vec3> StringToVector3(std::string_view text);

// Parses the text of an animation event, such as "key=fx_market;level=2". Keeps spaces. Keys are case-sensitive.
class ArgParser {
 public:
  // Replaces the previous arguments. If a key occurs twice, removes all arguments and returns false.
  bool TryParse(std::string_view text);

  // Return `fallback` if the key is missing. If the value can't be parsed, return 0, false or an empty optional.
  std::string GetString(std::string_view key, std::string_view fallback = {}) const;
  std::int32_t GetInt(std::string_view key, std::int32_t fallback) const;
  float GetFloat(std::string_view key, float fallback) const;
  bool GetBool(std::string_view key, bool fallback) const;
  std::optional<Vec3> GetVector3(std::string_view key, Vec3 fallback) const;

  // Return nothing if the text isn't a number. Accept a sign and surrounding spaces.
  static std::optional<std::int32_t> ToInt(std::string_view text);
  static std::optional<float> ToFloat(std::string_view text);

 private:
  const std::string* Find(std::string_view key) const;

  std::vector<std::pair<std::string, std::string>> args_;
};

}  // namespace talvora
