#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// Connects a plain screen to the world's overlay: panels, texts in several scripts and a model in front of them.
void showSampleScreen(World& world);

}  // namespace talvora
