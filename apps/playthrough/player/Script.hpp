#pragma once

#include <functional>
#include <optional>
#include <string>

#include "apps/playthrough/player/Hands.hpp"
#include "apps/playthrough/player/ScriptLine.hpp"

namespace talvora {

// Tells what is the case instead; nothing while it is met.
using ScriptCondition = std::function<std::optional<std::string>()>;
// Takes the words of a condition that it knows; else it leaves the line alone and gives none.
using ConditionReader = std::function<ScriptCondition(ScriptLine&)>;

// Does what a line says that any game understands: a gesture, a wait or an expectation, as
// tests/playthroughs/README.md tells them. Throws a ScriptFailure where it can't.
void playLine(ScriptLine& line, Hands& hands, const ConditionReader& moreConditions = {});
void playLines(const std::string& script, Hands& hands);
// Whether the condition that the rest of a line names is met now.
bool isMet(ScriptLine& line, Hands& hands, const ConditionReader& moreConditions = {});

}  // namespace talvora
