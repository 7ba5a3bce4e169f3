/*
 * Pays with materials by taking each listed amount out of the inventory in turn.
 */
#include "client/actions/Costs.hpp"

#include "client/state/village/InventoryState.hpp"

namespace talvora::Actions {

void SpendMaterials(const Materials& materials) {
  for (const auto& [itemId, count] : materials) Items().RemoveItem(itemId, count);
}

}  // namespace talvora::Actions
