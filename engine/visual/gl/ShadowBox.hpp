#pragma once

#include <limits>

#include "engine/visual/Frame.hpp"

namespace talvora {

// Between which heights the things lie that a view shows.
struct Heights {
  float lowest = std::numeric_limits<float>::max(), highest = std::numeric_limits<float>::lowest();
};

// The sun's own camera: maps the part of the world that the view shows, and what stands between it and the sun, to
// the clip space of a square shadow map with `texels` on each side. It moves in whole texels, so that the edges of
// shadows stay calm while the camera moves.
Mat4 shadowBox(const View& view, Heights seen, int texels);

}  // namespace talvora
