#pragma once

#include <span>
#include <vector>

#include "pipeline/packer/sprites/SpriteSource.hpp"

namespace talvora::pipeline {

struct PlacedSprite {
  std::size_t sprite = 0;  // index into the painted ones
  std::size_t page = 0;
  Rect region;  // from the top left
};

struct Atlas {
  std::vector<Picture> pages;
  std::vector<PlacedSprite> sprites;  // in the order of the painted ones
};

// Lays sprites out on as few pages as it can. Throws std::invalid_argument for one that is larger than a page.
Atlas buildAtlas(std::span<const PaintedSprite> painted, int pageSize);

}  // namespace talvora::pipeline
