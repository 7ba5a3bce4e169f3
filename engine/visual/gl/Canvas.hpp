#pragma once

#include "engine/base/Math.hpp"

namespace talvora {

// The frames of one size in which a picture comes together. They lie upside down, with their bytes in the order that
// windows have, since software takes some 3 ms to turn a picture over or to reorder it. Parts of them are in screen
// pixels all the same, as in a View.
struct Canvas {
  static constexpr Mat4 UpsideDown{1, 0, 0, 0, 0, -1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};  // comes last, after all others

  int width = 0, height = 0;
  Rect all() const { return {{0, 0}, {width, height}}; }

  void fit(Rect part) const;           // what is drawn next fills it
  void cut(Rect part) const;           // and changes nothing outside of this
  void store(unsigned texture) const;  // gives it this size
  void show(unsigned frame) const;     // in the window
  void copy(unsigned fromFrame, unsigned toFrame, Rect part, unsigned buffers) const;
};

}  // namespace talvora
