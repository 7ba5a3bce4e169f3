#pragma once

#include "engine/visual/Frame.hpp"

namespace talvora {

// Turns a frame into a picture. Textures and meshes are uploaded when a frame first names them, and freed some time
// after their last use.
class DrawBackend {
 public:
  virtual ~DrawBackend() = default;
  virtual void draw(const Frame& frame) = 0;
  // What the last frame looked like; empty where nothing was really drawn.
  virtual Picture picture() = 0;
};

}  // namespace talvora
