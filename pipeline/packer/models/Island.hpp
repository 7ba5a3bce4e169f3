#pragma once

#include "pipeline/packer/models/Terrain.hpp"

namespace talvora::pipeline {

// Creates the village's ground: a flat meadow with wooded hills, surrounded by a beach and a sea with waves. The tag of
// each mesh determines the effect that a tap on it plays.
ModelSource::Model makeIsland(const std::string& path, const GroundPlan& plan, const GroundColours& colours);

}  // namespace talvora::pipeline
