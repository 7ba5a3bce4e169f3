#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "engine/scene/Component.hpp"

namespace talvora {

// The enabled components of a type, in the order in which they were enabled: world.service<Enabled<Camera>>().
// Components add and remove themselves in onEnabled and onDisabled, which takes constant time.
template <class T>
class Enabled {
 public:
  explicit Enabled(Component::Listing listing = Component::Listing::OwnKind) : listing_(int(listing)) {}

  void add(T& component) {
    component.indices_[listing_] = std::uint32_t(all_.size());
    all_.push_back(&component);
  }
  void remove(T& component) {
    const std::size_t index = component.indices_[listing_];
    if (index >= all_.size() || all_[index] != &component) return;  // never added, because its onEnabled threw an error
    all_[index] = nullptr;
    hasGaps_ = true;
  }

  // Don't call this inside each(), because it removes the gaps in the list.
  const std::vector<T*>& all() {
    if (std::exchange(hasGaps_, false)) {
      std::erase(all_, nullptr);
      for (std::size_t i = 0; i < all_.size(); ++i) all_[i]->indices_[listing_] = std::uint32_t(i);
    }
    return all_;
  }
  // The function may enable and disable components. Newly enabled ones are skipped until the next call.
  template <class Call>
  void each(Call call) {
    const std::size_t count = all().size();
    for (std::size_t i = 0; i < count && i < all_.size(); ++i) {
      if (T* component = all_[i]) call(*component);
    }
  }

 private:
  int listing_;
  std::vector<T*> all_;
  bool hasGaps_ = false;
};

}  // namespace talvora
