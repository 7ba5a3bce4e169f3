#include "client/foundation/MemoryEncryptManager.hpp"

#include "engine/app/App.hpp"

namespace talvora {

void MemoryEncryptManager::Init() {
  // Draw from a copy of the generator. Otherwise, the masks would change the random numbers of the first game in a
  // process.
  Random random = App::current().random();
  [[maybe_unused]] static const bool drawn = (Masks::draw(random), true);
}

}  // namespace talvora
