#include "client/foundation/MemoryEncryptManager.hpp"

#include "engine/app/App.hpp"

namespace talvora {

void MemoryEncryptManager::Init() {
  // Draw from a copy of the generator, so that the masks don't change the game's other random numbers.
  Random random = App::current().random();
  [[maybe_unused]] static const bool drawn = (Masks::randomise(random), true);
}

}  // namespace talvora
