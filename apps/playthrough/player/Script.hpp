#pragma once

#include <functional>
#include <optional>
#include <string>

#include "apps/playthrough/player/InputSimulator.hpp"
#include "apps/playthrough/player/ScriptLine.hpp"

namespace talvora {

// Returns nothing if the condition is met, otherwise what the screen shows instead.
using ScriptCondition = std::function<std::optional<std::string>()>;
// Reads a condition from the line. If it doesn't know the condition, returns null and reads nothing.
using ConditionReader = std::function<ScriptCondition(ScriptLine&)>;

// Runs a line that isn't specific to this game: a gesture, a wait or an expectation. tests/playthroughs/README.md lists
// them. Throws a ScriptFailure if the line fails.
void playLine(ScriptLine& line, InputSimulator& input, const ConditionReader& moreConditions = {});
void playLines(const std::string& script, InputSimulator& input);
// Reads a condition from the rest of the line, and returns whether it is met now.
bool isMet(ScriptLine& line, InputSimulator& input, const ConditionReader& moreConditions = {});

}  // namespace talvora
