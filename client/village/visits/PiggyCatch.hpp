#pragma once

#include "client/village/objects/VillageObject.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The piggy on the sea beside a friend's village. Visitors can catch it by tapping it.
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
