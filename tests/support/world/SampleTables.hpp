#pragma once

#include "pipeline/world/SampleWorld.hpp"

namespace talvora {

const SampleWorld& sampleWorld();

// Fills the running game's tables and layouts from the sample world, as a start-up against its server would.
void loadSampleTables();

}  // namespace talvora
