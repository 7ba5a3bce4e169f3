#pragma once

#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

enum class NavPathStatus {
  Complete,  // reaches the destination
  Partial,   // ends at the nearest reachable point
  Invalid,
};

struct NavPath {
  NavPathStatus status = NavPathStatus::Invalid;
  std::vector<Vec3> corners;  // from the start to the end; agents walk straight from one to the next

  float length() const;
};

}  // namespace talvora
