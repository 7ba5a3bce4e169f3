#pragma once

#include "pipeline/packer/models/Terrain.hpp"

namespace talvora::pipeline {

// The village's ground: a flat meadow with wooded hills, inside a beach and a sea that rises and sinks. Each kind of
// ground has the tag by which it answers a touch.
ModelSource::Model makeIsland(const std::string& path, const GroundPlan& plan, const GroundColours& colours);

}  // namespace talvora::pipeline
