#include "client/foundation/MemoryEncryptManager.hpp"

#include "engine/app/App.hpp"

namespace talvora {

void MemoryEncryptManager::Init() {
  // Uses a copy of the generator, so that the first game of a process draws the same random numbers as later games with
  // the same seed.
  Random random = App::current().random();
  [[maybe_unused]] static const bool drawn = (Masks::draw(random), true);
}

}  // namespace talvora
