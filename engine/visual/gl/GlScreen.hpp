#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

class Picture;

// The screen's size, and OpenGL calls for a part of the screen. Rectangles are measured from the lower left, as in a
// View. The calls flip them, because our frame buffers store the top row first, as a window does. Otherwise, each
// finished picture would have to be flipped, which takes about 3 ms in software.
struct GlScreen {
  // Flips the picture. Apply it to each projection.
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
