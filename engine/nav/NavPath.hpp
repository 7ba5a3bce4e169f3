#pragma once

#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

enum class NavPathStatus {
  Complete,  // leads to the destination
  Partial,   // leads to the reachable point nearest to it
  Invalid,
};

struct NavPath {
  NavPathStatus status = NavPathStatus::Invalid;
  std::vector<Vec3> corners;  // from start to end, pulled taut

  float length() const;
};

}  // namespace talvora
