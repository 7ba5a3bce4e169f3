#pragma once

#include "engine/flow/Routine.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Lets the player turn its object by dragging over an animated model: half a degree for each pixel.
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
