#include "client/actions/Costs.hpp"

#include "client/state/village/InventoryState.hpp"

namespace talvora::Actions {

void TakeMaterials(const Materials& materials) {
  for (const auto& [itemId, count] : materials) Items().RemoveItem(itemId, count);
}

}  // namespace talvora::Actions
