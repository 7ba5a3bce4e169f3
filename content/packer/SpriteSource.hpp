#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/Outline.hpp"
#include "engine/visual/Picture.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

class Canvas;
class Lettering;

struct PaintedSprite {
  std::string name;
  Picture picture;
  Border border;
};

// The named colours that pictures and models share: "brown+20" is brown lightened by 20 percent, "brown-20"
// darkened, "brown/50" half transparent, and #rrggbb any colour.
class Palette {
 public:
  void read(const Outline& source);
  // Throws std::invalid_argument for an unknown name.
  Colour colour(const std::string& text) const;

 private:
  std::map<std::string, Colour> colours_;
};

// Sprites are drawn in layers that their style lists: shapes, emoji and words.
//
//   style badge size 64x64 colour cream glyph none
//     circle fill $colour+15 $colour rim 4 $colour-45 shadow 4
//     glyph $glyph size 40
//   use badge
//     Map_Icon_Heart glyph ❤️ colour rose
class SpriteSource {
 public:
  explicit SpriteSource(const Palette& palette) : palette_(palette) {}

  void read(const Outline& source);
  std::size_t count() const { return sprites_.size(); }
  std::string name(std::size_t index) const { return sprites_[index].line.key(); }
  // Throws OutlineError. Sprites can be painted on several threads, each with its own lettering.
  PaintedSprite paint(std::size_t index, Lettering& lettering) const;

 private:
  using Settings = std::map<std::string, std::string>;
  struct Style {
    Settings settings;
    std::vector<Outline> layers;
  };
  struct Planned {
    Outline line;
    std::string style;
  };

  void paintLayer(Canvas& canvas, Vec2 size, const Outline& layer, Lettering& lettering) const;

  const Palette& palette_;
  std::map<std::string, Style> styles_;
  std::vector<Planned> sprites_;
};

}  // namespace talvora
