#pragma once

#include "pipeline/world/SampleWorld.hpp"

namespace talvora {

const SampleWorld& sampleWorld();

// Loads the tables and layouts of the sample world into the running game.
void loadSampleTables();

}  // namespace talvora
