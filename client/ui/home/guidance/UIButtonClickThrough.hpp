#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/guidance/GuideTarget.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Covers the screen with its colour and takes all taps, but for a hole in the shape of its sprite. Its rectangle only
// has to be large enough.
class HoleImage : public Image {
 public:
  static constexpr float HoleSize = 100;

  bool hitAt(Vec2 localPoint) const override;
  void paint(UiPainter& painter) override;

 private:
  // Of each quarter of the sprite, in units of the canvas, however wide the hole is. 0: it is stretched as a whole.
  float corner = 0;

  DESCRIBE(INHERITS(Image), FIELDS(corner))
};

// Darkens the screen but for a hole that closes in on a target and follows it. Taps pass only there, and only once it
// has closed in. It stays until a script closes it.
class UIButtonClickThrough : public Screen<UIButtonClickThrough, Layer::Tutorial> {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr Manners Manner{.MayBeCovered = false};
  static constexpr int UpdateOrder = 200;  // after cameras and markers have moved
  enum class Shape : std::int32_t { Circle, Rect };

  // `alpha` is how dark it is; `guideText` is what the player reads, or empty. Sizes are in canvas units.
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
