/*
 * Keeps the number on the badge equal to the whistles in the inventory, at first when shown and
 * then after each change that the inventory reports.
 */
#include "client/ui/home/world/WhistleCount.hpp"

#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/state/rules/FunctionPrice.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora {

void WhistleCount::OnShown() {
  Listen(Items().OnChangeDisposable, &WhistleCount::Refresh);
  Refresh();
}

void WhistleCount::Refresh() {
  const auto whistle = FunctionRows().GetFunction(static_cast<std::int32_t>(FunctionId::Whistle));
  // If the function has no row, the count is 0 and the badge is hidden.
  const std::int64_t count = whistle ? Items().GetItemCount(whistle->ItemId) : 0;
  Badge->setActive(count > 0);
  Number->setText(std::to_string(count));
}

}  // namespace talvora
