#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "engine/scene/Component.hpp"

namespace talvora {

// The enabled components of one kind, in the order in which they became so: world.service<Enabled<Camera>>(). They
// enter and leave it in their onEnabled and onDisabled, without a search.
template <class T>
class Enabled {
 public:
  explicit Enabled(Component::Listing listing = Component::Listing::OwnKind) : listing_(int(listing)) {}

  void add(T& component) {
    component.places_[listing_] = std::uint32_t(all_.size());
    all_.push_back(&component);
  }
  void remove(T& component) {
    const std::size_t place = component.places_[listing_];
    if (place >= all_.size() || all_[place] != &component) return;  // its onEnabled has failed
    all_[place] = nullptr;
    hasGaps_ = true;
  }

  // Not from a call of each, as it closes the gaps.
  const std::vector<T*>& all() {
    if (std::exchange(hasGaps_, false)) {
      std::erase(all_, nullptr);
      for (std::size_t i = 0; i < all_.size(); ++i) all_[i]->places_[listing_] = std::uint32_t(i);
    }
    return all_;
  }
  // For calls that may enable and disable others: who comes is called from the next time on, who goes no longer.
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
