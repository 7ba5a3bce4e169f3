#pragma once

#include <cstdint>

namespace talvora {

// Row ids of the paid functions.
enum class FunctionId : std::int32_t { SendAll = 1, Whistle = 2, Boost = 3 };

// How the player pays for a function, numbered as in messages.
enum class FunctionPrice : std::int32_t { Item = 0, First = 1, Second = 2 };

}  // namespace talvora
