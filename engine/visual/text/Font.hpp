#pragma once

#include <memory>
#include <string_view>

#include "engine/visual/Texture.hpp"
#include "engine/visual/text/Clusters.hpp"

namespace talvora {

struct Glyph {
  Sprite sprite;          // white, to be tinted; empty for a space
  Vec2 offset{0};         // from the pen position on the baseline to the sprite's lower left corner, in pixels
  bool coloured = false;  // emojis have their own colours
};

// Combines the installed fonts. Each character is taken from the first font that contains it; rounded fonts come before
// the Noto fonts. Rendered glyphs are cached in textures. Use it on the main thread only.
class Font {
 public:
  static Font& standard();

  Font();
  ~Font();

  // Selects the regional form of Chinese characters: "ko", "ja", "zh", "zh-TW" or "zh-HK". The default is "ko".
  void setLanguage(std::string_view code);

  float advance(std::string_view cluster, bool bold);  // width at font size 1
  // `outline` is the additional width on each side, in pixels.
  Glyph glyph(std::string_view cluster, bool bold, int pixelSize, int outline = 0);
  // Returns a picture of a single letter or emoji without margins.
  Picture picture(std::string_view cluster, int pixelSize, bool bold = false);

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
