#pragma once

#include <vector>

#include "engine/visual/Frame.hpp"

namespace talvora {

class FrameBuffer;

// Draws the views of a frame on top of each other. Replaced by a new renderer when the screen's size changes.
class GlRenderer {
 public:
  virtual ~GlRenderer() = default;
  virtual void draw(const std::vector<View>& views) = 0;
  virtual const FrameBuffer& result() const = 0;  // contains all views
};

}  // namespace talvora
