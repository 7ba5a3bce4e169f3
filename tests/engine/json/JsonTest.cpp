/*
 * Checks that parseJson takes texts nested up to 64 levels and refuses deeper, empty or unfinished
 * ones.
 */
#include <gtest/gtest.h>

#include "engine/json/Json.hpp"

namespace talvora {
namespace {

std::string nested(std::size_t depth) { return std::string(depth, '[') + std::string(depth, ']'); }

TEST(Json, RejectsInvalidAndDeeplyNestedTexts) {
  const std::string brackets(100, '[');
  // Depth counts, not the number of brackets: the fourth text has 127 pairs but only 64 levels.
  // 300'000 levels could exhaust the stack of a recursive parser.
  const std::pair<std::string, bool> cases[] = {
      {nested(64), true},
      {nested(65), false},
      {nested(300'000), false},
      {"[" + nested(63) + "," + nested(63) + "]", true},
      {R"({"a\")" + brackets + R"(": 1})", true},  // brackets in a text don't count
      {R"(["a\\",)" + nested(64) + "]", false},    // the text ends behind its backslash
      {R"(["]]]]]]]]",)" + nested(64) + "]", false},
      {"", false},
      {R"({"a": )", false},
      {"null", true},
  };
  for (const auto& [text, isTaken] : cases) EXPECT_EQ(parseJson(text).has_value(), isTaken) << text.substr(0, 80);
}

}  // namespace
}  // namespace talvora
