// Paying for special actions on a map, such as sending all piggies to work at once. Gathering.hpp has the actions
// themselves.
#pragma once

#include <optional>

#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

// Returns the first price that the player can pay for a function such as sending all piggies at once. Nullopt if the
// player can't pay any.
std::optional<FunctionPrice> FindPayablePrice(FunctionId function);
// Checks whether the player can pay for a function, such as sending all piggies to work at once. If not, the verdict
// says what is missing for the last of its prices.
Verdict CanPay(FunctionId function);
// Pays for a function such as sending all piggies at once, and returns which price was paid. Call only if CanPay
// succeeds. Changes only the client's state, so the caller must inform the server. `time` is in Unix seconds.
FunctionPrice Pay(FunctionId function, std::int64_t time);

}  // namespace talvora::Actions
