#pragma once

#include <iosfwd>
#include <string>

#include "apps/playthrough/player/ScriptLine.hpp"
#include "apps/playthrough/runner/Simulation.hpp"

namespace talvora::playthrough {

// Plays a script in the language that tests/playthroughs/README.md describes. Writes the script's output to `report`.
// Throws a ScriptFailure that begins with the number of the line that failed.
void PlayThrough(const std::string& script, Simulation& simulation, std::ostream& report);

}  // namespace talvora::playthrough
