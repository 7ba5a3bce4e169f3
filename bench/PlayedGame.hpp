#pragma once

#include <iostream>

#include "apps/playthrough/runner/Playthrough.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora::playthrough {

// Runs a play-through script without drawing. Benchmarks then continue with its game.
struct PlayedGame {
  explicit PlayedGame(const std::string& script) { PlayThrough(script, simulation, std::cout); }

  const TestFolder scratch;
  Simulation simulation{{.World = TestPaths::World(), .Content = TestPaths::PackedContent(), .Scratch = scratch.path}};
};

}  // namespace talvora::playthrough
