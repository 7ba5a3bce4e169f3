#pragma once

#include <string>

#include "apps/playthrough/runner/Stage.hpp"

namespace talvora::playthrough {

struct Following {
  std::string Goal;      // he stops when that is shown; without one, when no more hints come
  int StrayTaps = 0;     // at random places, before each hint is followed
  std::string Pictures;  // of each hint, under this name and a number
};

// A player who knows nothing of the game: he taps on through dialogue, and taps and drags as the hand shows. Gives the
// number of hints that he has followed.
int FollowHints(Stage& stage, const Following& how);

// What the tutorial shows him now: a line of dialogue, or the hand. Null for nothing.
const Object* HintShown(const Hands& hands);
void ObeyHint(Hands& hands);

}  // namespace talvora::playthrough
