#pragma once

#include "engine/visual/gl/FrameBuffer.hpp"
#include "engine/visual/gl/GlRenderer.hpp"
#include "engine/visual/gl/ShadowMap.hpp"

namespace talvora {

class MeshPainter;
class ShapePainter;

// Used on machines with a graphics card. Draws everything in each frame, and gives meshes smooth edges.
class HardwareRenderer : public GlRenderer {
 public:
  HardwareRenderer(const GlScreen& screen, MeshPainter& meshes, ShapePainter& shapes);

  void draw(const std::vector<View>& views) override;
  const FrameBuffer& result() const override { return result_; }

 private:
  static constexpr int Samples = 4;  // per pixel
  static constexpr int ShadowTexels = 1024;

  void drawFlatView(const View& view, Rect area);
  void drawMeshes(const View& view, Rect area);

  const GlScreen& screen_;
  MeshPainter& meshes_;
  ShapePainter& shapes_;
  const FrameBuffer result_;
  const FrameBuffer layer_;  // for transparent views with meshes, such as a 3D model in the UI
  ShadowMap shadows_;
  const GlFramebuffer multisampledFrame_;
  const GlRenderbuffer multisampledColour_, multisampledDepth_;
};

}  // namespace talvora
