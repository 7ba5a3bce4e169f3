#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// A small village that shows all that the visual module draws.
void buildSampleScene(World& world);

}  // namespace talvora
