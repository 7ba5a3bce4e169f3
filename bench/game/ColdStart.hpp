#pragma once

#include <string>

#include "engine/platform/Files.hpp"

namespace talvora {

struct ColdStart {
  Path Home, Content;  // of a phone that has played before
  std::string Addresses;
  bool IsDrawn = false;
};

// Starts the game, as the only thing that this process does, and ends when the player sees his village. Prints what it
// took.
void PlayColdStart(const ColdStart& start);

}  // namespace talvora
