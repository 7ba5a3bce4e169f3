#pragma once

#include <string>

#include "apps/playthrough/runner/Simulation.hpp"

namespace talvora::playthrough {

struct FollowOptions {
  std::string Goal;      // the widget to stop at; if empty, stops when no more hints appear
  int StrayTaps = 0;     // taps at random points before each hint
  std::string Pictures;  // if set, takes a picture of each hint, with this name and a number
};

// Plays the tutorial like a new player: taps through the dialogue, and taps and drags where the hand points. Returns
// the number of hints followed.
int FollowHints(Simulation& simulation, const FollowOptions& how);

// Returns the tutorial's current hint (a line of dialogue, or the hand), or null.
const Object* FindHint(const InputSimulator& input);
void FollowHint(InputSimulator& input);

}  // namespace talvora::playthrough
