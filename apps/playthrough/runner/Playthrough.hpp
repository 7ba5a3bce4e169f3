#pragma once

#include <iosfwd>
#include <string>

#include "apps/playthrough/player/ScriptLine.hpp"
#include "apps/playthrough/runner/Stage.hpp"

namespace talvora::playthrough {

// Plays a script in the language of tests/playthroughs/README.md. What its lines have to tell goes to `report`. Throws
// a ScriptFailure that begins with the number of the line at fault.
void PlayThrough(const std::string& script, Stage& stage, std::ostream& report);

}  // namespace talvora::playthrough
