/*
 * Gives each tracked object a slot and a generation, by which handles detect destruction.
 */
#include "engine/scene/Ref.hpp"

#include <stdexcept>

namespace talvora {

Tracked::Tracked() {
  if (Handle::freeSlots.empty()) {
    handle_.slot = static_cast<std::uint32_t>(Handle::generations.size());
    Handle::generations.push_back(0);
  } else {
    handle_.slot = Handle::freeSlots.back();
    Handle::freeSlots.pop_back();
  }
  handle_.generation = Handle::generations[handle_.slot];
}

Tracked::~Tracked() {
  // Existing handles stop matching here, before the slot is offered for reuse.
  ++Handle::generations[handle_.slot];
  Handle::freeSlots.push_back(handle_.slot);
}

void throwDeadReference() { throw std::logic_error("a destroyed or missing object was used"); }

}  // namespace talvora
