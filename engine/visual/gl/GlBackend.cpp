/*
 * Draws frames by passing their views to a renderer for hardware or software and then showing its
 * result in the window. The kind of renderer is chosen once, but the renderer itself is replaced
 * whenever the size of the screen changes. Resources and painters outlive it.
 */
#include "engine/visual/gl/GlBackend.hpp"

#include <epoxy/gl.h>

#include <algorithm>
#include <string_view>

#include "engine/visual/gl/GlResources.hpp"
#include "engine/visual/gl/GlScreen.hpp"
#include "engine/visual/gl/HardwareRenderer.hpp"
#include "engine/visual/gl/MeshPainter.hpp"
#include "engine/visual/gl/ShapePainter.hpp"
#include "engine/visual/gl/SoftwareRenderer.hpp"

namespace talvora {
namespace {

Rendering fastestRendering() {
  const std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  for (const char* software : {"llvmpipe", "softpipe", "SwiftShader"})
    if (name.find(software) != name.npos) return Rendering::Software;
  return Rendering::Hardware;
}

}  // namespace

// Members are created in this order and destroyed in reverse. The painters therefore come after
// what they are given, and the renderer goes before the painters.
struct GlBackend::Impl {
  void resize(Vec2 pixels);

  const Rendering rendering;
  GlScreen screen;
  DrawStatistics statistics;
  GlResources resources;
  MeshPainter meshes{screen, resources, statistics};
  ShapePainter shapes{screen, resources, statistics};
  std::unique_ptr<GlRenderer> renderer;
};

void GlBackend::Impl::resize(Vec2 pixels) {
  // At least one pixel, so that buffers can be created even if the frame has no size.
  const GlScreen size{std::max(1, int(pixels.x)), std::max(1, int(pixels.y))};
  if (renderer && size == screen) return;
  renderer.reset();  // frees memory before the new renderer needs it
  screen = size;
  if (rendering == Rendering::Hardware)
    renderer = std::make_unique<HardwareRenderer>(screen, meshes, shapes);
  else
    renderer = std::make_unique<SoftwareRenderer>(screen, meshes, shapes);
}

GlBackend::GlBackend() : GlBackend(fastestRendering()) {}
GlBackend::GlBackend(Rendering rendering) : impl_(new Impl{rendering}) {}
GlBackend::~GlBackend() = default;

void GlBackend::draw(const Frame& frame) {
  Impl& gl = *impl_;
  gl.statistics = {};
  gl.resize(frame.screen);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);  // for premultiplied colours
  // Clearing would be wasted work if the lowest view covers everything.
  if (frame.views.empty() || !frame.views.front().hidesAllBelow()) {
    gl.renderer->result().bind();
    gl.screen.clear(gl.screen.area(), {0, 0, 0}, GL_COLOR_BUFFER_BIT);
  }
  gl.renderer->draw(frame.views);
  gl.screen.show(gl.renderer->result().name());
  gl.resources.endFrame();
}

Picture GlBackend::takePicture() {
  // There is no renderer before the first draw(), so the picture is empty then.
  return impl_->renderer ? impl_->screen.readPicture(impl_->renderer->result().name()) : Picture();
}

const DrawStatistics& GlBackend::lastFrameStatistics() const { return impl_->statistics; }

}  // namespace talvora
