#pragma once

#include "client/village/objects/VillageObject.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The piggy on the sea beside a friend's village. A visitor can catch it with a tap.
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
