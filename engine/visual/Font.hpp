#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/visual/Texture.hpp"

namespace talvora {

// A letter with its accents, or an emoji: what a reader counts as one.
struct Glyph {
  Sprite sprite;          // none for a blank
  Vec2 offset{0};         // from the pen on the base line to the sprite's lower left corner, in pixels
  bool coloured = false;  // an emoji keeps its own colours
};

// The installed Noto fonts as one: each letter comes from the face that has it. Letters are drawn once and kept in
// atlas textures. For the main thread only.
class Font {
 public:
  static Font& standard();

  Font();
  ~Font();

  // Chinese characters look different in "ko", "ja" and "zh"; "ko" until told otherwise.
  void setLanguage(std::string_view code);

  // For a font size of 1.
  float advance(std::string_view cluster, bool bold);
  static constexpr float Ascent = 1.0f, LineHeight = 1.3f;

  // `outline` widens the letter by so many pixels on each side.
  const Glyph& glyph(std::string_view cluster, bool bold, int pixelSize, int outline = 0);

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

// The first cluster of an UTF-8 text: broken bytes count as one each.
std::string_view firstCluster(std::string_view text);

}  // namespace talvora
