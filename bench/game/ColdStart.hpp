#pragma once

#include <string>

#include "engine/platform/Files.hpp"

namespace talvora {

struct ColdStart {
  Path Home, Content;  // `Home` contains the files of an earlier game
  std::string Addresses;
  bool IsDrawn = false;
};

// Starts the game and exits when the village is visible. Prints the time and memory that it took. Run it in its own
// process.
void PlayColdStart(const ColdStart& start);

}  // namespace talvora
