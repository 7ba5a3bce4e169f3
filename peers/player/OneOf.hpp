#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>

#include "engine/base/Random.hpp"

namespace talvora {

// Returns a random element of a list, which must not be empty.
template <class List>
const auto& PickRandom(const List& list, Random& dice) {
  return list.at(static_cast<std::size_t>(dice.range(std::int64_t{0}, std::ssize(list))));
}

}  // namespace talvora
