#pragma once

#include <string>
#include <vector>

#include "pipeline/packer/models/ModelSource.hpp"

namespace talvora::pipeline {

// A group of bushes, created by makeThicket at the given points. `middle` is the point closest to their centre, and the
// model's origin. `spacing` is the distance between the points. `look` selects the colours, and should differ between
// neighbouring thickets.
struct Thicket {
  Vec3 middle{0};
  ModelSource::Model model;
};
Thicket makeThicket(const std::string& path, const std::vector<Vec2>& places, float spacing, const Palette& palette,
                    int look);

}  // namespace talvora::pipeline
