#pragma once

#include <cstdint>
#include <set>

#include "client/ui/scenes/Provided.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// What screens may ask of the piggies that ride in the player's cart. Both pay, ask the player first where the price
// may surprise him, and tell him what stands in their way.
class ICartCrew : public Provided<ICartCrew> {
 public:
  static constexpr const char* Name = "the cart's crew";

  virtual void SpawnAllPiggies() = 0;
  // `onRecall` hears the unique ids of the resources whose piggies come back. What they bring is listed after so many
  // seconds.
  virtual void Whistle(Action<const std::set<std::int64_t>&> onRecall = {}, float secondsToList = 0) = 0;
};

}  // namespace talvora
