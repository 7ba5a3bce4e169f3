#pragma once

#include "engine/visual/Texture.hpp"

namespace talvora {

// A white spot that fades towards its edge: what particles look like that have no sprite.
const Sprite& softDot();

}  // namespace talvora
