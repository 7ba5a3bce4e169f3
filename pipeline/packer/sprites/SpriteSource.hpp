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

// Sprites are drawn in layers that their style lists: shapes, emoji and words. Where no emoji will do, "@Name" takes
// another sprite of the same source as the glyph. One that bears an emoji's name is drawn wherever that emoji stands.
class SpriteSource {
 public:
  explicit SpriteSource(const Palette& palette) : palette_(palette) {}

  void read(const Outline& source) { book_.read(source); }
  std::size_t count() const { return book_.count(); }
  // Throws OutlineError. Sprites can be painted on several threads, each with its own lettering.
  PaintedSprite paint(std::size_t index, Lettering& lettering) const;

 private:
  class Options;

  Picture glyph(const std::string& word, Lettering& lettering) const;
  void paintLayer(Canvas& canvas, Vec2 size, const Outline& layer, Lettering& lettering) const;
  void paintLetters(Canvas& canvas, Vec2 size, const Options& options, const Picture& letters, Vec2 extent) const;
  void paintShape(Canvas& canvas, Vec2 size, const Options& options, const std::string& kind) const;

  const Palette& palette_;
  StyleBook book_{{"size", "border"}};
};

}  // namespace talvora::pipeline
