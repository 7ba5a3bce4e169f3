// Paying for the cart's paid functions. Gathering.hpp has the functions themselves.
#pragma once

#include <optional>

#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

// Returns the currency or item that pays for the next use, or nothing if the player can't pay.
std::optional<FunctionPrice> PriceOf(FunctionId function);
// If the player can't pay, reports what is missing for the second price.
Verdict CanPay(FunctionId function);
// Call only if CanPay succeeds. Changes only the client's state. `time` is in Unix seconds.
FunctionPrice Pay(FunctionId function, std::int64_t time);

}  // namespace talvora::Actions
