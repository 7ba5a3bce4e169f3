#pragma once

#include <cstdint>
#include <set>

#include "client/ui/scenes/Provided.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Lets screens send out and recall the piggies in the player's cart. Both actions have a price, which the player may
// have to confirm. If an action isn't possible, the player is told why.
class ICartCrew : public Provided<ICartCrew> {
 public:
  static constexpr const char* Name = "the cart's crew";

  virtual void SpawnAllPiggies() = 0;
  // Recalls all piggies that have finished. Calls `onRecall` with the unique ids of the resources where they worked.
  // After `secondsToList`, a popup lists the collected goods.
  virtual void Whistle(Action<const std::set<std::int64_t>&> onRecall = {}, float secondsToList = 0) = 0;
};

}  // namespace talvora
