#pragma once

namespace talvora {

struct GlScreen;

// A depth and stencil buffer of the screen's size. Several frame buffers can share it if they are drawn one after the
// other.
class DepthBuffer {
 public:
  explicit DepthBuffer(const GlScreen& screen);
  ~DepthBuffer();
  DepthBuffer(const DepthBuffer&) = delete;
  DepthBuffer& operator=(const DepthBuffer&) = delete;

  unsigned name() const { return name_; }

 private:
  unsigned name_ = 0;
};

// A frame buffer that draws into a texture of the screen's size.
class FrameBuffer {
 public:
  explicit FrameBuffer(const GlScreen& screen, const DepthBuffer* depth = nullptr);
  ~FrameBuffer();
  FrameBuffer(const FrameBuffer&) = delete;
  FrameBuffer& operator=(const FrameBuffer&) = delete;

  unsigned name() const { return name_; }
  unsigned texture() const { return texture_; }
  void bind() const;

 private:
  unsigned name_ = 0, texture_ = 0;
};

// Throws if the bound frame buffer is incomplete, for example because it is too large.
void checkFrameBuffer();

}  // namespace talvora
