#pragma once

#include <string>
#include <vector>

#include "pipeline/packer/models/ModelSource.hpp"

namespace talvora::pipeline {

// Bushes over these places, which are `spacing` apart. The model stands on the one nearest to their middle. Thickets
// side by side should differ in their `look`, any number from 0 on.
struct Thicket {
  Vec3 middle{0};
  ModelSource::Model model;
};
Thicket makeThicket(const std::string& path, const std::vector<Vec2>& places, float spacing, const Palette& palette,
                    int look);

}  // namespace talvora::pipeline
