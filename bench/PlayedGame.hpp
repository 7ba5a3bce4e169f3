#pragma once

#include <iostream>

#include "apps/playthrough/runner/Playthrough.hpp"
#include "tests/support/Places.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora::playthrough {

// A game, without drawing, in which a play-through script has run.
struct PlayedGame {
  explicit PlayedGame(const std::string& script) { PlayThrough(script, stage, std::cout); }

  const TestFolder scratch;
  Stage stage{{.World = Places::World(), .Content = Places::PackedContent(), .Scratch = scratch.path}};
};

}  // namespace talvora::playthrough
