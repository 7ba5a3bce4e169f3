#include "client/ui/home/overlays/UIVillageText.hpp"

#include <algorithm>

#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Keeps the text inside the screen, and away from the buttons of the main display. Must run after VillageFollowObject,
// which therefore comes first in the template.
void UIVillageText::onLateUpdate() {
  constexpr float Margin = 100, HeightAbove = 212, HeightBelow = 140;
  const auto& line = *object().get<RectTransform>();
  const Rect screen = line.parentRect()->rect();
  const float half = line.width() / 2 + Margin;
  if (screen.size.x < 2 * half) return;
  Vec3 position = object().localPosition();
  position.x = std::clamp(position.x, screen.min.x + half, screen.max().x - half);
  position.y = std::clamp(position.y, screen.min.y + HeightBelow, screen.max().y - HeightAbove - line.height() / 2);
  object().setLocalPosition(position);
}

}  // namespace talvora
