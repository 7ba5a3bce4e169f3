#pragma once

#include <span>
#include <vector>

#include "pipeline/packer/sprites/SpriteSource.hpp"

namespace talvora::pipeline {

struct PlacedSprite {
  std::size_t sprite = 0;  // index of the painted sprite
  std::size_t page = 0;
  Rect region;  // in pixels from the page's top left corner
};

struct Atlas {
  std::vector<Picture> pages;
  std::vector<PlacedSprite> sprites;  // in the order of the painted sprites
};

// Arranges sprites on pages of a limited size. Throws std::invalid_argument for a sprite that is larger than a page.
Atlas buildAtlas(std::span<const PaintedSprite> painted, int pageSize);

}  // namespace talvora::pipeline
