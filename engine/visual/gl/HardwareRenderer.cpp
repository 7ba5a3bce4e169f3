/*
 * Draws the views in order into one result, each limited to the area it paints on the screen.
 * Views without meshes are drawn there directly. Those with meshes go through a multisampled frame
 * buffer, whose samples are merged when it is copied, either to the result or to a layer that is
 * then blended over it.
 */
#include "engine/visual/gl/HardwareRenderer.hpp"

#include <epoxy/gl.h>

#include "engine/visual/PaintedArea.hpp"
#include "engine/visual/gl/GlScreen.hpp"
#include "engine/visual/gl/MeshPainter.hpp"
#include "engine/visual/gl/ShapePainter.hpp"

namespace talvora {

HardwareRenderer::HardwareRenderer(const GlScreen& screen, MeshPainter& meshes, ShapePainter& shapes)
    : screen_(screen), meshes_(meshes), shapes_(shapes), result_(screen), layer_(screen), shadows_(ShadowTexels) {
  glBindFramebuffer(GL_FRAMEBUFFER, multisampledFrame_);
  const auto attach = [&](GLenum attachment, GLuint buffer, GLenum format) {
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, Samples, format, screen.width, screen.height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
  };
  attach(GL_COLOR_ATTACHMENT0, multisampledColour_, GL_RGBA8);
  attach(GL_DEPTH_STENCIL_ATTACHMENT, multisampledDepth_, GL_DEPTH24_STENCIL8);
  checkFrameBuffer();
}

void HardwareRenderer::draw(const std::vector<View>& views) {
  for (const View& view : views) {
    const Rect area = intersectInPixels(paintedArea(view), screen_.area());
    if (isEmpty(area)) continue;
    view.meshes.empty() ? drawFlatView(view, area) : drawMeshes(view, area);
  }
}

void HardwareRenderer::drawFlatView(const View& view, Rect area) {
  result_.bind();
  if (view.clear) screen_.clear(area, *view.clear, GL_COLOR_BUFFER_BIT);
  shapes_.draw(view, {{area}});
}

// Uses multisampling, for smooth edges. The UI doesn't need it.
void HardwareRenderer::drawMeshes(const View& view, Rect area) {
  // Must come before drawScene, which draws the shadows with the projection chosen here.
  meshes_.fitShadowMap(view, shadows_);
  meshes_.drawScene(view, allMeshes(view), multisampledFrame_, area, shadows_);
  // Goes to the multisampled frame buffer too, which drawScene has left bound.
  shapes_.draw(view, {{area}});
  // A copy replaces pixels and can't blend, so it may go straight to the result only if nothing
  // below shows through.
  if (view.hidesAllBelow()) {
    screen_.copy(multisampledFrame_, result_.name(), area, GL_COLOR_BUFFER_BIT);
  } else {
    screen_.copy(multisampledFrame_, layer_.name(), area, GL_COLOR_BUFFER_BIT);
    result_.bind();
    shapes_.drawLayer(layer_.texture(), {{area}}, view.opacity);
  }
}

}  // namespace talvora
