#pragma once

#include <string>

#include "apps/playthrough/runner/Simulation.hpp"

namespace talvora::playthrough {

struct Following {
  std::string Goal;      // the widget to stop at; if empty, stops when no more hints appear
  int StrayTaps = 0;     // taps at random points before each hint
  std::string Pictures;  // if set, takes a picture of each hint, with this name and a number
};

// Plays the tutorial like a new player: taps through the dialogue, and taps and drags where the hand points. Returns
// the number of hints followed.
int FollowHints(Simulation& simulation, const Following& how);

// Returns the tutorial's current hint (a line of dialogue, or the hand), or null.
const Object* HintShown(const Hands& hands);
void ObeyHint(Hands& hands);

}  // namespace talvora::playthrough
