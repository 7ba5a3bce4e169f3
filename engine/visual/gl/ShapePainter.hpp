#pragma once

#include <cstdint>
#include <map>
#include <span>

#include "engine/visual/gl/GlBackend.hpp"
#include "engine/visual/gl/GlProgram.hpp"

namespace talvora {

struct Canvas;
class GlStore;

// Paints what is flat into the bound frame: sprites, letters, particles, trails and lines.
class ShapePainter {
 public:
  ShapePainter(const Canvas& canvas, GlStore& store, GlBackend::Statistics& statistics);
  ~ShapePainter();
  ShapePainter(const ShapePainter&) = delete;
  ShapePainter& operator=(const ShapePainter&) = delete;

  // Paints all shapes of the view, but only in those parts of the screen.
  void paint(const View& view, std::span<const Rect> parts);
  // Lays such parts of a picture, which is as large as the screen, over what is there.
  void lay(unsigned picture, std::span<const Rect> parts, float opacity);

 private:
  void upload(std::span<const ShapeVertex> vertices, std::span<const std::uint32_t> indices);
  GlProgram& program(bool masked);
  void paint(const View& view, const ShapeDraw& shape, Rect part, bool masked);
  void paintMasked(const View& view, const ShapeDraw& shape, Rect visible);
  void draw(std::size_t firstIndex, std::size_t count);

  const Canvas& canvas_;
  GlStore& store_;
  GlBackend::Statistics& statistics_;
  std::map<bool, GlProgram> programs_;  // by whether they mask
  unsigned array_ = 0, vertices_ = 0, indices_ = 0;
  unsigned ownSize_ = 0;  // a sampler that knows no smaller copies of a texture
};

}  // namespace talvora
