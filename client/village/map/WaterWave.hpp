#pragma once

#include "engine/scene/Object.hpp"

namespace talvora::Village {

// Moves its object up and down, with a period of 2π seconds. `_defaultY` is the average height, and `_wave` the
// amplitude.
class WaterWave : public Component {
 public:
  float _defaultY = 0, _wave = 0;

  void onUpdate() override;

  DESCRIBE(FIELDS(_defaultY, _wave))
};

}  // namespace talvora::Village
