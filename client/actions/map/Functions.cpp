#include "client/actions/map/Functions.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora::Actions {
namespace {

Record<FunctionTables::Function> RowOf(FunctionId function) {
  return FunctionRows().GetFunction(static_cast<std::int32_t>(function));
}

}  // namespace

std::optional<FunctionPrice> PriceOf(FunctionId function) {
  const auto row = RowOf(function);
  if (!row) return {};
  return ChooseFunctionPrice(*row,
                             {.Items = Items().GetItemCount(row->ItemId),
                              .First = Self().GetGoods(row->PriceType01),
                              .FirstUsesToday = History().GetFunctionManager().GetFunctionPriceType01UseCount(row->Id),
                              .Second = Self().GetGoods(row->PriceType02)});
}

Verdict CanPay(FunctionId function) {
  const auto row = RowOf(function);
  if (!row) return {Reason::Unknown};
  if (PriceOf(function)) return {};
  return {Reason::Goods, static_cast<std::int32_t>(row->PriceType02),
          row->PriceValue02 - Self().GetGoods(row->PriceType02)};
}

FunctionPrice Pay(FunctionId function, std::int64_t time) {
  const auto row = RowOf(function);
  const FunctionPrice price = PriceOf(function).value();
  switch (price) {
    case FunctionPrice::Item:
      if (row->ItemCount > 0) Items().RemoveItem(row->ItemId, row->ItemCount);
      break;
    case FunctionPrice::First:
      Self().DecreaseGoods(row->PriceType01, row->PriceValue01);
      History().GetFunctionManager().IncreaseFunctionPriceType01UseCount(row->Id, static_cast<std::uint64_t>(time));
      break;
    case FunctionPrice::Second:
      Self().DecreaseGoods(row->PriceType02, row->PriceValue02);
      break;
  }
  return price;
}

}  // namespace talvora::Actions
