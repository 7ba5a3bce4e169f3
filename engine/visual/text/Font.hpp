#pragma once

#include <memory>
#include <string_view>

#include "engine/visual/Texture.hpp"
#include "engine/visual/text/Clusters.hpp"

namespace talvora {

struct Glyph {
  Sprite sprite;          // white, to be tinted; none for a blank
  Vec2 offset{0};         // from the pen on the base line to the sprite's lower left corner, in pixels
  bool coloured = false;  // an emoji keeps its own colours
};

// The installed fonts as one: each cluster comes from the first face that has it, round ones before the Noto fonts.
// They are drawn once and kept in atlas textures. For the main thread only.
class Font {
 public:
  static Font& standard();

  Font();
  ~Font();

  // Chinese characters look different in "ko", "ja" and "zh"; "ko" until told otherwise.
  void setLanguage(std::string_view code);

  float advance(std::string_view cluster, bool bold);  // for a font size of 1
  // `outline` widens the letter by so many pixels on each side.
  Glyph glyph(std::string_view cluster, bool bold, int pixelSize, int outline = 0);
  // A letter or emoji by itself, cut to its edges.
  Picture picture(std::string_view cluster, int pixelSize, bool bold = false);

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
