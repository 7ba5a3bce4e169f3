/*
 * Owns the item manager. A reset replaces it, so old references to it dangle.
 */
#include "client/state/InventoryState.hpp"

namespace talvora {

InventoryState::InventoryState() : items_(std::make_unique<InventoryManager>()) {}
InventoryState::~InventoryState() = default;

void InventoryState::ResetItems() { items_ = std::make_unique<InventoryManager>(); }

}  // namespace talvora
