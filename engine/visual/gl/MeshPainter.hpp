#pragma once

#include <map>
#include <string>

#include "engine/visual/gl/GlProgram.hpp"
#include "engine/visual/gl/MeshBatches.hpp"

namespace talvora {

struct GlScreen;
struct Heights;
class ShadowMap;

// Draws meshes with light and shadows.
class MeshPainter {
 public:
  MeshPainter(const GlScreen& screen, GlResources& resources, DrawStatistics& statistics);

  // Fits the shadow map to the visible part of the world. Call before drawing the view.
  void fitShadowMap(const View& view, ShadowMap& shadows);
  // Clears a part of the frame buffer and draws the meshes there, including their shadows.
  void drawScene(const View& view, const MeshDraws& meshes, unsigned frame, Rect part, const ShadowMap& shadows);

  // Adds the shadows of the meshes to the shadow map. Returns the meshes that cast a shadow.
  MeshDraws drawShadows(const MeshDraws& meshes, const ShadowMap& shadows);
  // These draw into the bound frame buffer.
  void clear(const View& view, Rect part) const;
  void draw(const View& view, const MeshDraws& meshes, Rect part, const ShadowMap& shadows);

 private:
  Heights heightsOf(const View& view);
  GlProgram& program(const std::string& defines);
  GlProgram& programFor(const Material& material, const Environment& environment);
  void setMaterial(GlProgram& program, const Material& material);

  const GlScreen& screen_;
  GlResources& resources_;
  MeshBatches batches_;
  std::map<std::string, GlProgram> programs_;  // by their #defines
};

}  // namespace talvora
