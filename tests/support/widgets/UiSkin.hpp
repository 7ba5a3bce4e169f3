#pragma once

#include <string>
#include <unordered_map>

#include "engine/scene/World.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// The look of the tests' widgets: sprites in soft round shapes, drawn at their first use.
class UiSkin {
 public:
  static UiSkin& current() { return World::current().service<UiSkin>(); }

  // Panel, PanelTitle, Inset, Field, ButtonGreen, ButtonYellow, ButtonRed, ButtonBlue, ButtonGrey, ButtonClose,
  // ButtonCheck, ButtonNext, Row, BarBack, BarFill, Handle, Circle; none for any other name.
  Sprite sprite(const std::string& name);

  static constexpr Colour Ink{0.36f, 0.23f, 0.15f}, FaintInk{0.36f, 0.23f, 0.15f, 0.6f}, Light{1, 0.98f, 0.92f};
  static constexpr float TextSize = 26, TitleSize = 34, SmallSize = 20;

 private:
  std::unordered_map<std::string, Sprite> drawn_;
};

}  // namespace talvora
