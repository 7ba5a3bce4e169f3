#pragma once

#include <string>
#include <vector>

#include "pipeline/packer/models/ModelSource.hpp"

namespace talvora::pipeline {

// Creates bushes at the given points, which are `spacing` apart. The model's origin is the point closest to their
// centre. Neighbouring thickets should have different values of `look`, which can be any number from 0.
struct Thicket {
  Vec3 middle{0};
  ModelSource::Model model;
};
Thicket makeThicket(const std::string& path, const std::vector<Vec2>& places, float spacing, const Palette& palette,
                    int look);

}  // namespace talvora::pipeline
