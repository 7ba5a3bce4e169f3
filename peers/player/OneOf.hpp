#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>

#include "engine/base/Random.hpp"

namespace talvora {

// Any element of a list that has some, each with the same chance.
template <class List>
const auto& OneOf(const List& list, Random& dice) {
  return list.at(static_cast<std::size_t>(dice.range(std::int64_t{0}, std::ssize(list))));
}

}  // namespace talvora
