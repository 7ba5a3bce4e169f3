#pragma once

#include <algorithm>
#include <functional>
#include <iterator>
#include <vector>

namespace talvora {

// Removes the matching elements from a list and returns them. Keep the returned elements until you are done with the
// list, because their destructors may change it.
template <class T, class Matches>
[[nodiscard]] std::vector<T> extractIf(std::vector<T>& list, Matches matches) {
  const auto first = std::stable_partition(list.begin(), list.end(), std::not_fn(matches));
  std::vector<T> taken(std::make_move_iterator(first), std::make_move_iterator(list.end()));
  list.erase(first, list.end());
  return taken;
}

}  // namespace talvora
