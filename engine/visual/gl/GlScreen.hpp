#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

class Picture;

// The screen's size, and OpenGL calls that take positions from the lower left, as in a View. Frame buffers store the
// top row first, like windows, because flipping a picture in software takes some 3 ms.
struct GlScreen {
  static constexpr Mat4 FlipY{1, 0, 0, 0, 0, -1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};  // apply it to each projection

  int width = 0, height = 0;
  Rect all() const { return {{0, 0}, {width, height}}; }
  bool operator==(const GlScreen&) const = default;

  // These apply to the bound frame buffer.
  void setViewport(Rect part) const;
  void setScissor(Rect part) const;
  void clear(Rect part, Colour colour, unsigned buffers) const;

  void copy(unsigned fromFrame, unsigned toFrame, Rect part, unsigned buffers) const;
  void show(unsigned frame) const;  // copies it to the window
  Picture read(unsigned frame) const;
};

}  // namespace talvora
