#pragma once

#include <limits>

#include "engine/visual/Frame.hpp"

namespace talvora {

// The lowest and highest visible point of a view.
struct Heights {
  float lowest = std::numeric_limits<float>::max(), highest = std::numeric_limits<float>::lowest();
};

// Returns the projection from the world to a shadow map with `texels` texels per side. It covers the visible part of
// the world and everything between it and the sun. It moves by whole texels, or the edges of shadows would flicker
// while the camera moves.
Mat4 shadowProjection(const View& view, Heights seen, int texels);

}  // namespace talvora
