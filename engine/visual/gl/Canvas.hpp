#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

// The frames of one size in which a picture comes together. Parts of them are in screen pixels, as in a View.
struct Canvas {
  int width = 0, height = 0;
  Rect all() const { return {{0, 0}, {width, height}}; }

  void fit(Rect part) const;  // what is drawn next fills it
  void cut(Rect part) const;  // and changes nothing outside of this
  void copy(unsigned fromFrame, unsigned toFrame, Rect part, unsigned buffers) const;
};

}  // namespace talvora
