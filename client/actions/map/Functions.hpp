// Paying for functions such as sending all piggies. Gathering.hpp has the functions themselves.
#pragma once

#include <optional>

#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

// Returns which of the function's prices the player would pay now, or nothing if the player can't pay any of them.
std::optional<FunctionPrice> PriceOf(FunctionId function);
// If the player can't pay any of the prices, the verdict says what is missing for the second one.
Verdict CanPay(FunctionId function);
// Call only if CanPay succeeds. Changes only the client's state. `time` is in Unix seconds.
FunctionPrice Pay(FunctionId function, std::int64_t time);

}  // namespace talvora::Actions
