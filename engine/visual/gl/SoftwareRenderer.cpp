#include "engine/visual/gl/SoftwareRenderer.hpp"

#include <epoxy/gl.h>

#include "engine/visual/gl/GlScreen.hpp"
#include "engine/visual/gl/MeshPainter.hpp"
#include "engine/visual/gl/ShapePainter.hpp"

namespace talvora {

SoftwareRenderer::SoftwareRenderer(const GlScreen& screen, MeshPainter& meshes, ShapePainter& shapes)
    : screen_(screen),
      meshes_(meshes),
      shapes_(shapes),
      depth_(screen),
      result_(screen, &depth_),
      layer_(screen, &depth_),
      shadows_(ShadowTexels),
      still_(screen, ShadowTexels) {}

void SoftwareRenderer::draw(const std::vector<View>& views) {
  std::size_t flatViews = 0;
  for (const View& view : views) {
    const Rect area = intersectInPixels(paintedArea(view), screen_.area());
    if (isEmpty(area)) continue;
    if (view.meshes.empty()) {
      if (flatViews == flatLayers_.size()) flatLayers_.push_back(std::make_unique<FlatLayer>(screen_, depth_));
      drawFlatView(view, area, *flatLayers_[flatViews++]);
    } else {
      view.hidesAllBelow() ? drawWorld(view, area) : drawTransparentView(view, area);
    }
  }
  flatLayers_.resize(flatViews);  // frees unused layers, which are as large as the screen
}

// Draws only the changed parts, unless much of the view has changed.
void SoftwareRenderer::drawFlatView(const View& view, Rect area, FlatLayer& layer) {
  const bool isCached = layer.update(view, area);
  if (isCached) {
    layer.clearChangedAreas();
    shapes_.draw(view, layer.changedAreas());
  }
  result_.bind();
  if (view.clear) screen_.clear(area, *view.clear, GL_COLOR_BUFFER_BIT);
  isCached ? shapes_.drawLayer(layer.texture(), layer.filledAreas(), 1) : shapes_.draw(view, {{area}});
}

void SoftwareRenderer::drawWorld(const View& view, Rect area) {
  meshes_.fitShadowMap(view, shadows_);
  if (still_.update(view, shadows_.worldToClip())) {
    meshes_.drawScene(view, still_.stillMeshes(), still_.frame().name(), area, shadows_);
    shadows_.copyTo(still_.shadows());
  }
  if (still_.stillMeshes().empty())  // for example while the camera moves
    meshes_.drawScene(view, still_.otherMeshes(), result_.name(), area, shadows_);
  else
    drawOverStillMeshes(view, area);
  shapes_.draw(view, {{area}});
}

// Copies the picture of the still meshes from the cache and draws the other meshes over it.
void SoftwareRenderer::drawOverStillMeshes(const View& view, Rect area) {
  screen_.copy(still_.frame().name(), result_.name(), area,
               GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  std::vector<Rect> shadowed;
  if (view.environment.sun.shadows) {
    still_.shadows().copyTo(shadows_);
    const MeshDraws casters = meshes_.drawShadows(still_.otherMeshes(), shadows_);
    shadowed = shadowedAreas(view, casters, shadows_.lowest(), 3 * shadows_.texelSize());
  }
  result_.bind();
  for (const Rect& part : shadowed) {
    meshes_.clear(view, part);
    meshes_.draw(view, still_.stillMeshes(), part, shadows_);
  }
  meshes_.draw(view, still_.otherMeshes(), area, shadows_);
}

// Draws a view that doesn't hide everything below it, such as a 3D model in the UI.
void SoftwareRenderer::drawTransparentView(const View& view, Rect area) {
  meshes_.fitShadowMap(view, shadows_);
  meshes_.drawScene(view, allMeshes(view), layer_.name(), area, shadows_);
  shapes_.draw(view, {{area}});
  result_.bind();
  shapes_.drawLayer(layer_.texture(), {{area}}, view.opacity);
}

}  // namespace talvora
