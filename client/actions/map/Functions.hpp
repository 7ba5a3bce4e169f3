// Paying for special functions, such as sending all piggies at once. Gathering.hpp has the functions themselves.
#pragma once

#include <optional>

#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

// A function has up to three prices. Returns the first one that the player can pay, or nothing.
std::optional<FunctionPrice> FindPayablePrice(FunctionId function);
// If the player can't pay any of the prices, the verdict says what is missing for the last one.
Verdict CanPay(FunctionId function);
// Call only if CanPay succeeds. Changes only the client's state. `time` is in Unix seconds.
FunctionPrice Pay(FunctionId function, std::int64_t time);

}  // namespace talvora::Actions
