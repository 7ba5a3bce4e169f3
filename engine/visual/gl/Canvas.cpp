#include "engine/visual/gl/Canvas.hpp"

#include <epoxy/gl.h>

namespace talvora {

void Canvas::fit(Rect part) const {
  const glm::ivec2 corner(glm::round(part.min)), size(glm::round(part.size));
  glViewport(corner.x, corner.y, size.x, size.y);
}

void Canvas::cut(Rect part) const {
  glEnable(GL_SCISSOR_TEST);
  glScissor(int(part.min.x), int(part.min.y), int(part.size.x), int(part.size.y));
}

void Canvas::copy(unsigned fromFrame, unsigned toFrame, Rect part, unsigned buffers) const {
  const glm::ivec2 from(part.min), to(part.max());
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, fromFrame);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, toFrame);
  glBlitFramebuffer(from.x, from.y, to.x, to.y, from.x, from.y, to.x, to.y, buffers, GL_NEAREST);
  glEnable(GL_SCISSOR_TEST);
}

}  // namespace talvora
