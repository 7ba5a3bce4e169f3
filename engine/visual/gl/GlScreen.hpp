#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

class Picture;

// The screen's size, and OpenGL calls for a part of the screen. Rectangles are measured from the lower left. The frame
// buffers are upside down, because software renderers show such pictures about 3 ms faster.
struct GlScreen {
  // Multiply each projection by this matrix, because the frame buffers store the top row first.
  static constexpr Mat4 FlipY{1, 0, 0, 0, 0, -1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

  int width = 0, height = 0;
  Rect area() const { return {{0, 0}, {width, height}}; }
  bool operator==(const GlScreen&) const = default;

  // These apply to the bound frame buffer.
  void setViewport(Rect part) const;
  void setScissor(Rect part) const;
  void clear(Rect part, Colour colour, unsigned buffers) const;

  void copy(unsigned fromFrame, unsigned toFrame, Rect part, unsigned buffers) const;
  void show(unsigned frame) const;  // copies it to the window
  Picture readPicture(unsigned frame) const;
};

}  // namespace talvora
