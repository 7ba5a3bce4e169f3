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
  std::vector<Vec3> corners;  // from start to end, without detours

  float length() const;
};

}  // namespace talvora
