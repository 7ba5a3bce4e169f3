#pragma once

#include <memory>

#include "engine/visual/DrawBackend.hpp"

namespace talvora {

enum class Edges {
  Smooth,        // four samples a pixel
  SmoothIfFast,  // one sample, and coarser shadows, where no graphics card draws: that takes half of the time
};

// OpenGL 3.3 core. The context must be current when it is made, used and destroyed: see Window.
class GlBackend : public DrawBackend {
 public:
  explicit GlBackend(Edges edges = Edges::Smooth);
  ~GlBackend() override;

  void draw(const Frame& frame) override;
  Picture picture() override;

  struct Statistics {
    int calls = 0;
    int triangles = 0;
  };
  Statistics lastFrame() const;

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
