#pragma once

#include <algorithm>
#include <functional>
#include <iterator>
#include <vector>

namespace talvora {

// Takes what matches out of a list. Hold it until you are done with the list: a closure that is destroyed may let go of
// something whose end adds to that list, or takes from it.
template <class T, class Matches>
[[nodiscard]] std::vector<T> takeWhere(std::vector<T>& list, Matches matches) {
  const auto first = std::stable_partition(list.begin(), list.end(), std::not_fn(matches));
  std::vector<T> taken(std::make_move_iterator(first), std::make_move_iterator(list.end()));
  list.erase(first, list.end());
  return taken;
}

}  // namespace talvora
