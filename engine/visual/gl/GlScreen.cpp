/*
 * Turns rectangles measured from the lower left into OpenGL calls on frame buffers that store the
 * top row first, which is why vertical positions are subtracted from the height. copy, show and
 * readPicture leave the frame buffers they bind bound.
 */
#include "engine/visual/gl/GlScreen.hpp"

#include <epoxy/gl.h>

#include "engine/visual/Picture.hpp"

namespace talvora {

void GlScreen::setViewport(Rect part) const {
  const glm::ivec2 corner(glm::round(part.min)), size(glm::round(part.size));
  // With height 600, a part at y 100 that is 50 high starts at 600 - 100 - 50 = 450.
  glViewport(corner.x, height - corner.y - size.y, size.x, size.y);
}

void GlScreen::setScissor(Rect part) const {
  glEnable(GL_SCISSOR_TEST);
  glScissor(int(part.min.x), height - int(part.max().y), int(part.size.x), int(part.size.y));
}

void GlScreen::clear(Rect part, Colour colour, unsigned buffers) const {
  setScissor(part);
  // Premultiplied, like the pixels of textures.
  glClearColor(colour.r * colour.a, colour.g * colour.a, colour.b * colour.a, colour.a);
  glClear(buffers);
}

void GlScreen::copy(unsigned fromFrame, unsigned toFrame, Rect part, unsigned buffers) const {
  const int left = int(part.min.x), right = int(part.max().x);
  const int top = height - int(part.max().y), bottom = height - int(part.min.y);
  // The scissor test would also clip the blit.
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, fromFrame);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, toFrame);
  glBlitFramebuffer(left, top, right, bottom, left, top, right, bottom, buffers, GL_NEAREST);
}

void GlScreen::show(unsigned frame) const {
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  // The swapped vertical coordinates of the target turn the picture upright.
  glBlitFramebuffer(0, 0, width, height, 0, height, width, 0, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

Picture GlScreen::readPicture(unsigned frame) const {
  Picture picture(width, height);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
  glPixelStorei(GL_PACK_ALIGNMENT, 4);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixel(0, 0));
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) picture.pixel(x, y)[3] = 255;
  }
  return picture;
}

}  // namespace talvora
