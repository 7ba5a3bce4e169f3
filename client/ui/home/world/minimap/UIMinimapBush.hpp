#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// A cloud on the minimap. It drifts slowly from side to side.
class UIMinimapBush : public ScreenPart {
  void OnShown() override { start(*this, MoveBush()); }
  Routine MoveBush();

  Ref<Object> imageBush;
  float rangeMax = 10, speedMin = 1, speedMax = 3, speedFactor = 0.001f;

  DESCRIBE(FIELDS(imageBush, rangeMax, speedMin, speedMax, speedFactor))
};

}  // namespace talvora
