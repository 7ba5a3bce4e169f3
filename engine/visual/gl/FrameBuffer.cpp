#include "engine/visual/gl/FrameBuffer.hpp"

#include <epoxy/gl.h>

#include <stdexcept>

#include "engine/visual/gl/GlScreen.hpp"

namespace talvora {

DepthBuffer::DepthBuffer(const GlScreen& screen) {
  glBindRenderbuffer(GL_RENDERBUFFER, name_);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, screen.width, screen.height);
}

FrameBuffer::FrameBuffer(const GlScreen& screen, const DepthBuffer* depth) {
  glBindTexture(GL_TEXTURE_2D, texture_);
  // Uses the window's byte order, which saves some 3 ms per frame if Mesa draws in software. Mesa mixes up the colours
  // in this format if there is no depth buffer.
  if (depth)
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, screen.width, screen.height, 0, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV,
                 nullptr);
  else
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, screen.width, screen.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);

  bind();
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture_, 0);
  if (depth) glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth->name());
  checkFrameBuffer();
}

void FrameBuffer::bind() const { glBindFramebuffer(GL_FRAMEBUFFER, name_); }

void checkFrameBuffer() {
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
    throw std::runtime_error("Can't create a frame buffer of this size");
}

}  // namespace talvora
