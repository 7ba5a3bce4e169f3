#include "client/foundation/MemoryEncryptManager.hpp"

#include "engine/app/App.hpp"

namespace talvora {

void MemoryEncryptManager::Init() {
  [[maybe_unused]] static const bool drawn = (Masks::draw(App::current().random()), true);
}

}  // namespace talvora
