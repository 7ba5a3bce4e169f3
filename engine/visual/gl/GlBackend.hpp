#pragma once

#include <memory>

#include "engine/visual/DrawBackend.hpp"
#include "engine/visual/gl/DrawStatistics.hpp"

namespace talvora {

enum class Rendering { Hardware, Software };  // uses a HardwareRenderer or a SoftwareRenderer

// Draws with OpenGL 3.3 core. Needs a current context, such as that of a Window, until it is destroyed.
class GlBackend : public DrawBackend {
 public:
  GlBackend();  // uses hardware if there is a graphics card
  explicit GlBackend(Rendering rendering);
  ~GlBackend() override;

  void draw(const Frame& frame) override;
  Picture takePicture() override;
  const DrawStatistics& lastFrameStatistics() const;

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
