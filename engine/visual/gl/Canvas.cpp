/*
 * Sizes the textures of an upside-down picture, limits drawing to parts of it and copies it. Parts
 * count y from the bottom, so each method converts them to the flipped rows.
 */
#include "engine/visual/gl/Canvas.hpp"

#include <epoxy/gl.h>

namespace talvora {

void Canvas::store(unsigned texture) const {
  glBindTexture(GL_TEXTURE_2D, texture);
  // As the window has it: of GL_RGBA8, the driver would choose another order.
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV, nullptr);
  // The default filter needs mipmaps, without which the texture would be incomplete.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
}

void Canvas::fit(Rect part) const {
  const glm::ivec2 corner(glm::round(part.min)), size(glm::round(part.size));
  // With a height of 600, a part from y = 100 to 150 starts at row 450.
  glViewport(corner.x, height - corner.y - size.y, size.x, size.y);
}

void Canvas::cut(Rect part) const {
  glEnable(GL_SCISSOR_TEST);
  glScissor(int(part.min.x), height - int(part.max().y), int(part.size.x), int(part.size.y));
}

void Canvas::copy(unsigned fromFrame, unsigned toFrame, Rect part, unsigned buffers) const {
  const int left = int(part.min.x), right = int(part.max().x);
  const int top = height - int(part.max().y), bottom = height - int(part.min.y);
  // The scissor would also limit the blit.
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, fromFrame);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, toFrame);
  glBlitFramebuffer(left, top, right, bottom, left, top, right, bottom, buffers, GL_NEAREST);
  glEnable(GL_SCISSOR_TEST);
}

void Canvas::show(unsigned frame) const {
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  // The swapped rows of the target turn the picture upright.
  glBlitFramebuffer(0, 0, width, height, 0, height, width, 0, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

}  // namespace talvora
