#pragma once

#include <cstdint>
#include <optional>

#include "client/masterdata/tables/FunctionTables.hpp"

namespace talvora {

// The rows of the table of paid functions.
enum class FunctionId : std::int32_t { SendAll = 1, Whistle = 2, Boost = 3 };

// What a use is paid with, numbered as the server hears it.
enum class FunctionPrice : std::int32_t { Item = 0, First = 1, Second = 2 };

// What a player has of the three things that pay for a function.
struct FunctionPurse {
  std::int64_t Items = 0;
  std::int64_t First = 0;
  std::int32_t FirstUsesToday = 0;
  std::int64_t Second = 0;
};

// The first of the three that he can pay; none where he can't pay at all.
inline std::optional<FunctionPrice> ChooseFunctionPrice(const FunctionTables::Function& row,
                                                        const FunctionPurse& purse) {
  if (purse.Items >= row.ItemCount) return FunctionPrice::Item;
  if (purse.First >= row.PriceValue01 && purse.FirstUsesToday < row.PriceCount) return FunctionPrice::First;
  if (purse.Second >= row.PriceValue02) return FunctionPrice::Second;
  return {};
}

}  // namespace talvora
