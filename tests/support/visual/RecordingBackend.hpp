#pragma once

#include "engine/visual/DrawBackend.hpp"

namespace talvora {

// Stores the last frame instead of drawing it.
struct RecordingBackend : DrawBackend {
  void draw(const Frame& frame) override {
    last = frame;
    ++frames;
  }
  Picture takePicture() override { return {}; }

  Frame last;
  int frames = 0;
};

}  // namespace talvora
