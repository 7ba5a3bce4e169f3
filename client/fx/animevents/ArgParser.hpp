#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

// "(1, 2, 3)" or "1,2,3"; further numbers don't count. None for anything else.
std::optional<Vec3> StringToVector3(std::string_view text);

// The text of an animation event: "key=fx_market;level=2". Nothing is trimmed, and letter case counts.
class ArgParser {
 public:
  // Takes these pairs in place of the last ones. False, with no pairs, where a key is there twice.
  bool TryParse(std::string_view text);

  // The fallback is for a key that is absent. What can't be read is 0 or false; a vector, none.
  std::string GetString(std::string_view key, std::string_view fallback = {}) const;
  std::int32_t GetInt(std::string_view key, std::int32_t fallback) const;
  float GetFloat(std::string_view key, float fallback) const;
  bool GetBool(std::string_view key, bool fallback) const;
  std::optional<Vec3> GetVector3(std::string_view key, Vec3 fallback) const;

  // A whole text as a number, with a sign and blanks around it if need be.
  static std::optional<std::int32_t> ToInt(std::string_view text);
  static std::optional<float> ToFloat(std::string_view text);

 private:
  const std::string* Find(std::string_view key) const;

  std::vector<std::pair<std::string, std::string>> args_;
};

}  // namespace talvora
