#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/guidance/GuideTarget.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Covers the screen with its colour and blocks all taps, except in a hole in the shape of its sprite. Make its
// rectangle much larger than the screen: it moves with the hole, and taps outside it aren't blocked.
class HoleImage : public Image {
 public:
  static constexpr float HoleSize = 100;

  bool blocksPointerAt(Vec2 localPoint) const override;
  void paint(UiPainter& painter) override;

 private:
  // Size of the sprite's corners in canvas units. The corners aren't stretched with the rest of the sprite. With 0, the
  // whole sprite is stretched.
  float corner = 0;

  DESCRIBE(INHERITS(Image), FIELDS(corner))
};

// Darkens the screen except for a hole that shrinks to a target and then follows it. Taps reach only the target, and
// only when the hole has stopped shrinking. Remains until a script closes it.
class UIButtonClickThrough : public Screen<UIButtonClickThrough, Layer::Tutorial> {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};
  static constexpr int UpdateOrder = 200;  // after cameras and markers
  enum class Shape : std::int32_t { Circle, Rect };

  // `alpha` is the opacity of the mask. `guideText` may be empty. Sizes are in canvas units.
  void Init(Shape shape, RectTransform& target, float alpha, std::string_view guideText);
  void Init(Shape shape, GuideTarget target, Vec2 size, Vec2 offset, float alpha, std::string_view guideText);
  void SetShape(Shape shape);

  void onLateUpdate() override;

 private:
  Ref<Object> BlockAll, MaskImageCircle, MaskImageRect;
  Ref<RectTransform> Dim, Guide;
  Ref<CanvasGroup> DimCanvasGroup;
  Ref<Text> GuideText;

  GuideTarget target_;
  Vec2 offset_{0};
  TweenHandle closingIn_;

  DESCRIBE(FIELDS(BlockAll, MaskImageCircle, MaskImageRect, Dim, Guide, DimCanvasGroup, GuideText))
};

}  // namespace talvora
