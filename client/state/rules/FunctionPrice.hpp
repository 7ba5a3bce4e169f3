#pragma once

#include <cstdint>

namespace talvora {

// Row ids of the functions that cost something: sending out all piggies, recalling them, and making the cart faster.
enum class FunctionId : std::int32_t { SendAll = 1, Whistle = 2, Boost = 3 };

// How the player pays for a function, such as recalling all piggies: with an item, or at one of two prices. The first
// price is only available a limited number of times per day. Numbered as in messages.
enum class FunctionPrice : std::int32_t { Item = 0, First = 1, Second = 2 };

}  // namespace talvora
