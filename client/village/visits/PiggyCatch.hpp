#pragma once

#include "client/village/objects/VillageObject.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The piggy that idles on the sea by a friend's village, until the visitor taps it.
class PiggyCatch : public VillageObject {
 public:
  void Init();

 private:
  void OnClickFriendVillage(Vec2 position) override;
  Routine Catch();

  RoutineHandle catching_;

  DESCRIBE()
};

}  // namespace talvora
