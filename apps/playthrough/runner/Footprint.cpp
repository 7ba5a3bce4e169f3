#include "apps/playthrough/runner/Footprint.hpp"

#include <algorithm>
#include <string>

#include "apps/playthrough/player/ScriptLine.hpp"
#include "engine/scene/World.hpp"

// Only defined in builds with sanitizers. Other builds don't count bytes, because malloc's own statistics depend on the
// order in which threads start.
extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

namespace talvora::playthrough {
namespace {

std::size_t CountObjectsAndComponents(const Object& object) {
  std::size_t count = 1 + object.components().size();
  for (const Object* child : object.children()) count += CountObjectsAndComponents(*child);
  return count;
}

std::size_t AllocatedBytes() {
  return __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes() : 0;
}

// The game may grow by this much in each round: the servers cache their answers to the last thousand batches, and the
// game caches the picture of each player that it has shown.
constexpr std::size_t BytesKept = 100'000;  // per round

}  // namespace

Footprint Footprint::Measure(const World& world) {
  Footprint footprint{.Bytes = AllocatedBytes()};
  for (const Object* root : world.roots()) footprint.Objects += CountObjectsAndComponents(*root);
  return footprint;
}

void Footprint::CheckAgainst(const Footprint& earlier, int rounds) const {
  const auto check = [&](const std::string& kind, std::size_t before, std::size_t now, std::size_t allowed) {
    if (now > before + allowed)
      throw ScriptFailure(std::to_string(rounds) + " rounds left " + std::to_string(now - before) + " " + kind +
                          " behind");
  };
  check("objects", earlier.Objects, Objects, 0);
  check("bytes", earlier.Bytes, Bytes, BytesKept * static_cast<std::size_t>(std::max(rounds, 0)));
}

}  // namespace talvora::playthrough
