#pragma once

#include "engine/visual/gl/GlObject.hpp"

namespace talvora {

struct GlScreen;

// A depth and stencil buffer of the screen's size. Several frame buffers can share it if they are drawn one after the
// other.
class DepthBuffer {
 public:
  explicit DepthBuffer(const GlScreen& screen);
  unsigned name() const { return name_; }

 private:
  const GlRenderbuffer name_;
};

// A frame buffer that draws into a texture of the screen's size.
class FrameBuffer {
 public:
  explicit FrameBuffer(const GlScreen& screen, const DepthBuffer* depth = nullptr);

  unsigned name() const { return name_; }
  unsigned texture() const { return texture_; }
  void bind() const;

 private:
  const GlFramebuffer name_;
  const GlTexture texture_;
};

// Throws if the bound frame buffer is incomplete, for example because it is too large.
void checkFrameBuffer();

}  // namespace talvora
