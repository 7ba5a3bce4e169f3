#pragma once

#include <cstddef>

namespace talvora {
class World;
}

namespace talvora::playthrough {

// The size of a running game. Compare two footprints to find leaks.
struct Footprint {
  std::size_t Objects = 0;  // components and game objects, including inactive ones
  std::size_t Bytes = 0;    // allocated memory, including the local servers; shows leaked listeners, too

  static Footprint Measure(const World& world);
  // Throws a ScriptFailure if the game has leaked objects or memory since `earlier`. `rounds` is the number of test
  // rounds in between.
  void CheckAgainst(const Footprint& earlier, int rounds) const;
};

}  // namespace talvora::playthrough
