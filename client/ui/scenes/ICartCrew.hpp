#pragma once

#include <cstdint>
#include <set>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

// What screens may ask of the piggies that ride in the player's cart. Both pay, and tell the player what stands in
// their way.
class ICartCrew : public Provided<ICartCrew> {
 public:
  static constexpr const char* Name = "the cart's crew";

  virtual void SpawnAllPiggies() = 0;
  // The unique ids of the resources whose piggies come back. What they bring is listed after so many seconds.
  virtual std::set<std::int64_t> Whistle(float secondsToList = 0) = 0;
};

}  // namespace talvora
