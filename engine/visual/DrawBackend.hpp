#pragma once

#include "engine/visual/Frame.hpp"

namespace talvora {

// Draws frames. Textures and meshes are uploaded when first used, and freed when they haven't been used for a while.
class DrawBackend {
 public:
  virtual ~DrawBackend() = default;
  virtual void draw(const Frame& frame) = 0;
  // Returns a picture of the last frame. Empty if the back end doesn't draw.
  virtual Picture takePicture() = 0;
};

}  // namespace talvora
