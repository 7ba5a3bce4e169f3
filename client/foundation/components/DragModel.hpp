#pragma once

#include "engine/flow/Routine.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Lets the player rotate the object by dragging over its model. Each pixel rotates it by half a degree.
class DragModel : public Component {
 public:
  void onStart() override;
  void CheckTouchDown();

 private:
  Routine Drag();

  RoutineHandle drag_;

  DESCRIBE(OPERATIONS(CheckTouchDown))
};

}  // namespace talvora
