/*
 * Owns a depth texture and the frame buffer that renders into it, along with the projection used
 * for both drawing and lookup. fitTo() must run before the matrices or texelSize() are used for a
 * view, and clear() or copyTo() before new shadows are added.
 */
#include "engine/visual/gl/ShadowMap.hpp"

#include <epoxy/gl.h>

#include <glm/geometric.hpp>
#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/visual/gl/GlScreen.hpp"

namespace talvora {

ShadowMap::ShadowMap(int texels) : texels_(texels) {
  glBindTexture(GL_TEXTURE_2D, texture_);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, texels, texels, 0, GL_DEPTH_COMPONENT, GL_FLOAT, nullptr);
  const float lit[] = {1, 1, 1, 1};  // there are no shadows outside the map
  glTexParameterfv(GL_TEXTURE_2D, GL_TEXTURE_BORDER_COLOR, lit);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_BORDER);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_BORDER);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  // Makes lookups return the result of the depth comparison, as sampler2DShadow requires. Linear
  // filtering then softens the edges.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glBindFramebuffer(GL_FRAMEBUFFER, frame_);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture_, 0);
  // There is no colour attachment to draw to or read from.
  glDrawBuffer(GL_NONE);
  glReadBuffer(GL_NONE);
}

void ShadowMap::fitTo(const View& view, Heights seen) {
  seen_ = seen;
  // Flipped like all frame buffers. Otherwise, OpenGL would mistake back faces for front faces.
  worldToClip_ = GlScreen::FlipY * shadowProjection(view, seen, texels_);
}

Mat4 ShadowMap::worldToTexture() const {
  // Halves first, then shifts, so the clip range from -1 to 1 becomes 0 to 1 for x, y and depth
  // alike.
  return glm::translate(Mat4(1), Vec3(0.5f)) * glm::scale(Mat4(1), Vec3(0.5f)) * worldToClip_;
}

// The first row of the projection has the length 2 / width, so 2 / length is the width in world
// units. A map 20 units wide with 512 texels gives about 0.04.
float ShadowMap::texelSize() const { return 2 / (glm::length(Vec3(glm::row(worldToClip_, 0))) * float(texels_)); }

void ShadowMap::bind() const {
  glBindFramebuffer(GL_FRAMEBUFFER, frame_);
  glViewport(0, 0, texels_, texels_);
  glDisable(GL_SCISSOR_TEST);
}

void ShadowMap::clear() const {
  bind();
  glClear(GL_DEPTH_BUFFER_BIT);
}

void ShadowMap::copyTo(const ShadowMap& other) const {
  // The scissor would also cut off a blit. Afterwards, different frame buffers are bound for
  // reading and drawing, so callers must bind their target again.
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, frame_);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other.frame_);
  glBlitFramebuffer(0, 0, texels_, texels_, 0, 0, texels_, texels_, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
}

}  // namespace talvora
