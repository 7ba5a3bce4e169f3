#pragma once

#include <cstdint>
#include <set>
#include <string>

#include "apps/playthrough/runner/Stage.hpp"

namespace talvora::playthrough {

// A restless player on the device in hand: `count` gestures at random, with waits and jumps of the clock between them.
// He is killed so many times on his way. Returns the screens that he saw. Throws a ScriptFailure, also where he can't
// find his way back.
std::set<std::string> Roam(Stage& stage, int count, std::uint64_t seed, int kills = 0);

}  // namespace talvora::playthrough
