/*
 * Picks one of a function's three possible prices and deducts it from the client's state. CanPay
 * and Pay both rely on FindPayablePrice, so the price that is checked is also the one that is
 * paid.
 */
#include "client/actions/map/Functions.hpp"

#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora::Actions {
namespace {

RowPtr<FunctionTables::Function> RowOf(FunctionId function) {
  return FunctionRows().GetFunction(static_cast<std::int32_t>(function));
}

}  // namespace

std::optional<FunctionPrice> FindPayablePrice(FunctionId function) {
  // The order sets the priority: the item is used up before either currency is touched.
  for (const FunctionPrice price : {FunctionPrice::Item, FunctionPrice::First, FunctionPrice::Second})
    if (CanPay(function, price)) return price;
  return {};
}

Verdict CanPay(FunctionId function) {
  return FindPayablePrice(function) ? Verdict{} : CanPay(function, FunctionPrice::Second);
}

FunctionPrice Pay(FunctionId function, std::int64_t time) {
  const auto row = RowOf(function);
  // Throws if no price can be paid, before anything is deducted.
  const FunctionPrice price = FindPayablePrice(function).value();
  switch (price) {
    case FunctionPrice::Item:
      // With an ItemCount of 0 nothing is removed, but Item is still returned as the price.
      if (row->ItemCount > 0) Items().RemoveItem(row->ItemId, row->ItemCount);
      break;
    case FunctionPrice::First:
      Self().DecreaseGoods(row->PriceType01, row->PriceValue01);
      // Only this price has its uses recorded, under the time that the caller passed.
      History().GetFunctionManager().IncreaseFunctionPriceType01UseCount(row->Id, static_cast<std::uint64_t>(time));
      break;
    case FunctionPrice::Second:
      Self().DecreaseGoods(row->PriceType02, row->PriceValue02);
      break;
  }
  return price;
}

}  // namespace talvora::Actions
