#pragma once

#include <vector>

#include "engine/base/Random.hpp"

namespace talvora {

class Renderer;

// The world's active renderers: world.service<RendererList>().
struct RendererList {
  std::vector<Renderer*> all;
  Random random;  // for looks only, apart from the game's own
};

}  // namespace talvora
