#pragma once

#include "engine/visual/DrawBackend.hpp"

namespace talvora {

// Draws nothing and keeps the last frame: for tests and for runs without pictures.
class RecordingBackend : public DrawBackend {
 public:
  void draw(const Frame& frame) override;
  Picture picture() override { return {}; }

  const Frame& last() const { return last_; }
  int frames() const { return frames_; }

 private:
  Frame last_;
  int frames_ = 0;
};

}  // namespace talvora
