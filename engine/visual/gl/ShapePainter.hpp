#pragma once

#include <cstdint>
#include <map>
#include <span>

#include "engine/visual/Frame.hpp"
#include "engine/visual/gl/GlObject.hpp"
#include "engine/visual/gl/GlProgram.hpp"

namespace talvora {

struct GlScreen;
struct DrawStatistics;
class GlResources;

// Draws sprites, letters, particles, trails and lines into the bound frame buffer.
class ShapePainter {
 public:
  ShapePainter(const GlScreen& screen, GlResources& resources, DrawStatistics& statistics);

  // Draws the view's shapes in these parts of the screen.
  void draw(const View& view, std::span<const Rect> parts);
  // Draws parts of a texture that has the screen's size.
  void drawLayer(unsigned texture, std::span<const Rect> parts, float opacity);

 private:
  void markTexturesAsUsed(const View& view);
  void drawMasked(const View& view, const ShapeDraw& shape, Rect visible);
  void drawShape(const View& view, const ShapeDraw& shape, Rect part, bool masked);
  GlProgram& program(bool masked);
  void upload(std::span<const ShapeVertex> vertices, std::span<const std::uint32_t> indices);
  void drawTriangles(std::size_t firstIndex, std::size_t count);

  const GlScreen& screen_;
  GlResources& resources_;
  DrawStatistics& statistics_;
  std::map<bool, GlProgram> programs_;  // with and without a mask
  const GlVertexArray array_;
  const GlBuffer vertices_, indices_;
  const GlSampler withoutMipmaps_;
};

}  // namespace talvora
