#pragma once

#include "engine/visual/Texture.hpp"

namespace talvora {

// Returns a white dot with soft edges: the default sprite of particles.
const Sprite& softDot();

}  // namespace talvora
