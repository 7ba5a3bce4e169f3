/*
 * Init places the hole, starts it at five times its final scale and shrinks it, while BlockAll
 * stops taps until the tween ends. HoleImage paints the mask around the hole and decides which
 * taps pass. Late updates keep the hole on its target.
 */
#include "client/ui/home/guidance/UIButtonClickThrough.hpp"

#include <algorithm>

#include "client/ui/home/guidance/UITutorialGuideMessage.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/UiPainter.hpp"

namespace talvora {
namespace {

constexpr Rect Hole{Vec2(-HoleImage::HoleSize / 2), Vec2(HoleImage::HoleSize)};

}  // namespace

bool HoleImage::blocksPointerAt(Vec2 localPoint) const {
  if (!Hole.contains(localPoint)) return true;
  // The hole's coordinates are scaled to the image's own size to read the sprite. With a corner
  // size set, the whole square of the hole lets taps through.
  return corner == 0 && alphaAt(localPoint / HoleSize * rectOf(object())->size()) < 0.5f;
}

void HoleImage::paint(UiPainter& painter) {
  const RectTransform& rect = *rectOf(object());
  // One pixel beyond the screen on each side, so the colour reaches the edges wherever the hole
  // is.
  const Vec2 lowerLeft = rect.fromScreen(Vec2(-1));
  const Vec2 scale(object().parent()->localScale());
  // Dividing by the parent's scale keeps the corners undistorted. For a corner of 30 and a scale
  // of 0.4 by 2, the limit is 0.4 * 100 / 2 = 20, which becomes 50 by 10 in local units.
  const float quarter = std::min(corner, std::min(scale.x, scale.y) * HoleSize / 2);
  painter.pushMask(Hole, sprite(), true, corner > 0 ? quarter / scale : Hole.size);
  painter.drawRect({lowerLeft, rect.fromScreen(rect.ui().screen() + 1.0f) - lowerLeft}, tintedColour());
  painter.popMask();
}

void UIButtonClickThrough::Init(Shape shape, RectTransform& target, float alpha, std::string_view guideText) {
  Init(shape, target, target.size(), Vec2(0), alpha, guideText);
}

void UIButtonClickThrough::Init(Shape shape, GuideTarget target, Vec2 size, Vec2 offset, float alpha,
                                std::string_view guideText) {
  constexpr float SmallestHole = 10, StartScale = 5, Seconds = 0.3f;
  target_ = target;
  offset_ = offset;
  DimCanvasGroup->setOpacity(alpha);
  SetShape(shape);
  // Moves the hole now, because the guide's side below depends on its position.
  onLateUpdate();

  if (shape == Shape::Circle) size = Vec2(std::max(size.x, size.y));
  const Vec2 scale = glm::max(size, Vec2(SmallestHole)) / HoleImage::HoleSize;
  Object& dim = Dim->object();
  dim.setLocalScale(Vec3(scale * StartScale, 1));
  BlockAll->setActive(true);
  // Otherwise the tween of an earlier Init could end first and unblock taps too early.
  closingIn_.cancel();
  const auto open = [this] { BlockAll->setActive(false); };
  closingIn_ =
      world().service<Tweens>().play(dim, Tween::scaleTo(dim, Vec3(scale, 1), Seconds).with(Ease::OutQuad).then(open));

  using Direction = UITutorialGuideMessage::Direction;
  Guide->object().setActive(!guideText.empty());
  UITutorialGuideMessage::Place(*Guide, Dim->anchoredPosition().y > 0 ? Direction::Down : Direction::Up);
  GuideText->setText(guideText);
}

void UIButtonClickThrough::SetShape(Shape shape) {
  MaskImageCircle->setActive(shape == Shape::Circle);
  MaskImageRect->setActive(shape == Shape::Rect);
}

void UIButtonClickThrough::onLateUpdate() {
  const auto position = target_.GetPosition();
  // Without a position the hole stays where it was.
  if (!position) return;
  Dim->setAnchoredPosition(Vec2(object().toLocal(*position)) + offset_);
}

}  // namespace talvora
