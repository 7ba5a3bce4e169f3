#pragma once

#include "engine/app/App.hpp"

namespace talvora {

namespace RandomUtils {

// Returns a random element. The list must not be empty.
template <class List>
auto& Random(List& values) {
  const auto count = static_cast<std::int64_t>(values.size());
  return values.at(static_cast<std::size_t>(App::current().random().range(std::int64_t{0}, count)));
}

}  // namespace RandomUtils

}  // namespace talvora
