#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/visual/Picture.hpp"
#include "engine/visual/Texture.hpp"
#include "pipeline/packer/Palette.hpp"
#include "pipeline/packer/StyleBook.hpp"

namespace talvora::pipeline {

class Canvas;
class Lettering;

struct PaintedSprite {
  std::string name;
  Picture picture;
  Border border;
};

// Draws sprites from layers of shapes, emoji and words. The glyph "@Name" draws another sprite of the same source. A
// sprite that is named after an emoji replaces this emoji everywhere.
class SpriteSource {
 public:
  explicit SpriteSource(const Palette& palette) : palette_(palette) {}

  void read(const Outline& source) { book_.read(source); }
  std::size_t count() const { return book_.count(); }
  // Throws OutlineError for a mistake in the source. Several threads can call this at the same time, but each needs its
  // own Lettering.
  PaintedSprite paint(std::size_t index, Lettering& lettering) const;

 private:
  class Options;

  Picture drawGlyph(const std::string& word, Lettering& lettering) const;
  void paintLayer(Canvas& canvas, Vec2 size, const Outline& layer, Lettering& lettering) const;
  void paintLetters(Canvas& canvas, Vec2 size, const Options& options, const Picture& letters, Vec2 extent) const;
  void paintShape(Canvas& canvas, Vec2 size, const Options& options, const std::string& kind) const;

  const Palette& palette_;
  StyleBook book_{{"size", "border"}};
};

}  // namespace talvora::pipeline
