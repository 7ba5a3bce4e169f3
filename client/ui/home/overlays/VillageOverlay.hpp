#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/scenes/VillageFollowObject.hpp"

namespace talvora {

// Base of the screens that follow an object of the village. The caller sets the object:
//   UIBuildTime::Open().FollowObject().SetFollowObject(&building, offset);
class VillageOverlay : public ScreenBase {
 public:
  VillageFollowObject& FollowObject() const { return object().getOrAdd<VillageFollowObject>(); }
};

}  // namespace talvora
