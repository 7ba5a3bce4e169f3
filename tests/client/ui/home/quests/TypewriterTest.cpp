/*
 * Advances a Typewriter to its end for several lines and compares the text shown after every step.
 */
#include <gtest/gtest.h>

#include <vector>

#include "client/ui/home/quests/Typewriter.hpp"

namespace talvora {
namespace {

TEST(TypewriterTest, EveryStepClosesItsTags) {
  const std::string red = "<color=#ff0000>";
  // An open tag is closed in each step, and a Korean character of several bytes appears whole. A
  // tag without its closing bracket is shown in one piece as the last step.
  const std::pair<std::string, std::vector<std::string>> cases[]{
      {"A" + red + "BC</color>D", {"A", "A" + red + "B</color>", "A" + red + "BC</color>", "A" + red + "BC</color>D"}},
      {"안녕!", {"안", "안녕", "안녕!"}},
      {"A<color=#f", {"A", "A<color=#f"}},
      {red + "</color>A", {red + "</color>", red + "</color>A"}},
      {"", {}},
  };
  for (const auto& [line, expected] : cases) {
    std::vector<std::string> steps;
    for (Typewriter typewriter(line); !typewriter.IsAtEnd();) {
      typewriter.AdvanceOneCharacter();
      steps.push_back(typewriter.Shown());
    }
    EXPECT_EQ(steps, expected);
  }
}

}  // namespace
}  // namespace talvora
