#pragma once

#include "client/world/objects/MapObjectResource.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// A tree. It shakes when a piggy is sent to it. When the work is complete, it falls and leaves a stump.
class Wood : public MapObjectResource {
 public:
  Wood() { Kind = Sort::Wood; }

  void Hide() override;
  void Collect(Piggy* piggy) override;
  void Complete(bool destroyPiggyImmediately) override;
  void ChangeToStump();

 private:
  Routine Shake();

  DESCRIBE(INHERITS(MapObjectResource))
};

}  // namespace talvora
