/*
 * Swings a cloud along a cosine, with width, speed and starting phase drawn anew at each start.
 */
#include "client/ui/home/world/minimap/UIMinimapBush.hpp"

#include <cmath>

#include "client/foundation/helpers/ObjectExtension.hpp"
#include "engine/app/App.hpp"

namespace talvora {

Routine UIMinimapBush::MoveBush() {
  auto& random = App::current().random();
  const float range = random.range(0.0f, rangeMax);
  // The default fields give 0.18 to 0.54 radians per second, roughly 35 to 12 seconds per swing.
  const float radiansPerSecond = 180 * speedFactor * random.range(speedMin, speedMax);
  for (float phase = random.range(-360.0f, 360.0f);; phase += world().time().delta * radiansPerSecond) {
    SetLocalPositionX(*imageBush, std::cos(phase) * range);
    co_await nextFrame();
  }
}

}  // namespace talvora
