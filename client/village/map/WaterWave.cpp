/*
 * Derives the height afresh from the world time in each update, so rounding errors can't add up.
 */
#include "client/village/map/WaterWave.hpp"

#include <cmath>

#include "client/foundation/helpers/ObjectExtension.hpp"

namespace talvora::Village {

void WaterWave::onUpdate() {
  SetPositionY(object(), _defaultY + static_cast<float>(std::sin(world().time().now)) * _wave);
}

}  // namespace talvora::Village
