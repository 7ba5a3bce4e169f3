#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/app/Hands.hpp"
#include "engine/app/ScriptLine.hpp"

namespace talvora {

class App;

// Tells what is the case instead; nothing while it is met.
using ScriptCondition = std::function<std::optional<std::string>()>;
// Takes the words of a condition that it knows; else it leaves the line alone and gives none.
using ConditionReader = std::function<ScriptCondition(ScriptLine&)>;

// Does what a line says that any game understands: a gesture, a wait or an expectation, as
// tests/playthroughs/README.md tells them. Throws a ScriptFailure where it can't.
void playLine(ScriptLine& line, Hands& hands, const ConditionReader& moreConditions = {});
// Whether the condition that the rest of a line names is met now.
bool isMet(ScriptLine& line, Hands& hands, const ConditionReader& moreConditions = {});

// Such lines for a test that holds a game of its own.
class Script {
 public:
  explicit Script(const std::string& text) : lines_(ScriptLine::allOf(text)) {}

  // Runs to the end. False, with the reason in the log, at the first line that can't be done.
  bool run(App& app) const;

 private:
  std::vector<ScriptLine> lines_;
};

// One frame of 1/60 s. While requests are under way it takes as long as it says, so that time-outs in game time and the
// answers of real servers keep step.
void stepWithoutHurry(App& app);

}  // namespace talvora
