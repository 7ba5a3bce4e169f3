#pragma once

#include <cstdint>
#include <set>
#include <string>

#include "apps/playthrough/runner/Simulation.hpp"

namespace talvora::playthrough {

// Plays `count` random gestures on the current device, with pauses and jumps of the clock between them, and kills the
// game `kills` times. Returns the names of all screens that opened. Throws a ScriptFailure if anything fails, or if the
// player can't return to the main display.
std::set<std::string> Roam(Simulation& simulation, int count, std::uint64_t seed, int kills = 0);

}  // namespace talvora::playthrough
