#include "client/ui/home/overlays/UIVillageText.hpp"

#include <algorithm>

#include "engine/ui/RectTransform.hpp"

namespace talvora {

void UIVillageText::SetMessage(std::string_view text) const { UIExtension::SetText(object(), text); }

// After the follow object, which stands before this in the template.
void UIVillageText::onLateUpdate() {
  constexpr float Margin = 16;
  const auto& line = *object().get<RectTransform>();
  const Rect screen = line.parentRect()->rect();
  const float half = std::min(object().get<Text>()->preferredSize().x, line.width()) / 2 + Margin;
  if (screen.size.x < 2 * half) return;
  Vec3 place = object().localPosition();
  place.x = std::clamp(place.x, screen.min.x + half, screen.max().x - half);
  object().setLocalPosition(place);
}

}  // namespace talvora
