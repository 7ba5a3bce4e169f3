/*
 * Shows a message at one of two fixed heights; Place is static so that other screens can position
 * their own guide the same way.
 */
#include "client/ui/home/guidance/UITutorialGuideMessage.hpp"

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

void UITutorialGuideMessage::Init(Direction direction, std::string_view guideMessage) {
  Place(*rectOf(object()), direction);
  GuideMessageText->setText(guideMessage);
}

void UITutorialGuideMessage::Place(RectTransform& guide, Direction direction) {
  // On a canvas 1200 high, the anchored y is 300 or -300.
  const float quarter = UIManager::Instance().GetCanvasHeight() / 4;
  guide.setAnchoredPosition(Vec2(0, direction == Direction::Up ? quarter : -quarter));
}

}  // namespace talvora
