// The paid functions of the cart: how they are paid for. Gathering.hpp has what they do.
#pragma once

#include <optional>

#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

// What the next use would be paid with. None without a row, or where the player can't pay.
std::optional<FunctionPrice> PriceOf(FunctionId function);
// Where he can't, it is the second price that he lacks.
Verdict CanPay(FunctionId function);
// Only after CanPay. It tells the server nothing. `time` is in Unix seconds.
FunctionPrice Pay(FunctionId function, std::int64_t time);

}  // namespace talvora::Actions
