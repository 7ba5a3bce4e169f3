#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/scenes/VillageFollowObject.hpp"

namespace talvora {

// A screen that stays over an object of the village. Whoever opens it says which:
//   UIBuildTime::Open().FollowObject().SetFollowObject(&building, offset);
class VillageOverlay : public ScreenBase {
 public:
  VillageFollowObject& FollowObject() const { return object().getOrAdd<VillageFollowObject>(); }
};

}  // namespace talvora
