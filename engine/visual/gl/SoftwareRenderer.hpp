#pragma once

#include <memory>

#include "engine/visual/gl/FlatLayer.hpp"
#include "engine/visual/gl/GlRenderer.hpp"
#include "engine/visual/gl/StillLayer.hpp"

namespace talvora {

class MeshPainter;
class ShapePainter;

// Used on machines without a graphics card, where each pixel is expensive. Caches everything that doesn't change
// between frames, draws without multisampling, and uses a smaller shadow map.
class SoftwareRenderer : public GlRenderer {
 public:
  SoftwareRenderer(const GlScreen& screen, MeshPainter& meshes, ShapePainter& shapes);

  void draw(const std::vector<View>& views) override;
  const FrameBuffer& result() const override { return result_; }

 private:
  static constexpr int ShadowTexels = 512;

  void drawFlatView(const View& view, Rect area, FlatLayer& layer);
  void drawWorld(const View& view, Rect area);
  void drawOverStillMeshes(const View& view, Rect area);
  void drawTransparentView(const View& view, Rect area);

  const GlScreen& screen_;
  MeshPainter& meshes_;
  ShapePainter& shapes_;
  const DepthBuffer depth_;
  const FrameBuffer result_;
  const FrameBuffer layer_;  // for transparent views with meshes, such as a 3D model in the UI
  ShadowMap shadows_;
  StillLayer still_;
  std::vector<std::unique_ptr<FlatLayer>> flatLayers_;  // one for each view without meshes
};

}  // namespace talvora
