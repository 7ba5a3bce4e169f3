#pragma once

#include <functional>
#include <string>
#include <unordered_map>

#include "engine/visual/TextLayout.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// The look of plain widgets. Sprites that the content doesn't have are drawn at their first use, in soft round shapes.
class UiSkin {
 public:
  static UiSkin& current();

  // By name: "Panel", "Button", "ButtonGreen", "ButtonRed", "Row", "Field", "Badge", "Circle", "Check", "Shadow" ...
  // None for a name that neither the content nor the skin knows.
  Sprite sprite(const std::string& name);
  // Asked first: the content's sprites.
  std::function<Sprite(const std::string&)> content;

  Colour paper{1, 0.973f, 0.902f}, wood{0.62f, 0.42f, 0.27f};
  Colour ink{0.33f, 0.22f, 0.16f}, faintInk{0.33f, 0.22f, 0.16f, 0.55f};
  float textSize = 28, titleSize = 38;

 private:
  std::unordered_map<std::string, Sprite> drawn_;
};

}  // namespace talvora
