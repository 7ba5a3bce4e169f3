#pragma once

#include <cstddef>

namespace talvora {
class World;
}

namespace talvora::playthrough {

// What a game holds on to, to be compared with what it held a while ago.
struct Footprint {
  std::size_t Objects = 0;  // and their components, idle ones included
  std::size_t Bytes = 0;    // of memory, also of the servers in this process: listeners show only here

  static Footprint Of(const World& world);
  // Throws a ScriptFailure where more is left behind than `rounds` rounds ago.
  void CheckAgainst(const Footprint& earlier, int rounds) const;
};

}  // namespace talvora::playthrough
