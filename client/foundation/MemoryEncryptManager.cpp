#include "client/foundation/MemoryEncryptManager.hpp"

#include "engine/app/App.hpp"

namespace talvora {

void MemoryEncryptManager::Init() {
  // From a copy, so that the first game of a program rolls the same dice as a later one with its seed.
  Random random = App::current().random();
  [[maybe_unused]] static const bool drawn = (Masks::draw(random), true);
}

}  // namespace talvora
