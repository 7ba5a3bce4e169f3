#pragma once

#include "engine/ui/Graphic.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// A sprite, or a plain colour without one.
class Image : public Graphic {
 public:
  enum class Type {
    Simple,  // stretched
    Sliced,  // its borders keep their size
    Tiled,
    Filled,  // a part of it, see setFill
  };

  const Sprite& sprite() const { return sprite_; }
  void setSprite(Sprite sprite);
  Type type() const { return type_; }
  void setType(Type type);
  float borderScale() const { return borderScale_; }  // how large the borders of a sliced one are drawn

  void setFill(Fill direction, float amount);
  float fillAmount() const { return fillAmount_; }  // from 0 to 1
  void setFillAmount(float amount) { setFill(fill_, amount); }

  void setPreserveAspect(bool preserve);
  // Takes the sprite's size in pixels.
  void setNativeSize();

  // Pointers go through where the sprite's alpha is not above this; negative, as it starts: they never do.
  void setHitAlpha(float alpha) { hitAlpha_ = alpha; }
  // The sprite's alpha at a point of the rectangle, as it is drawn there. 1 without a sprite.
  float alphaAt(Vec2 localPoint) const;

  bool hitAt(Vec2 localPoint) const override;
  void paint(UiPainter& painter) override;
  Vec2 preferredSize(float width) const override;

  static void Describe(TypeInfo<Image>& type);

 private:
  Rect drawnRect() const;
  void paintFilled(UiPainter& painter, Rect drawn, Colour colour) const;

  Sprite sprite_;
  Type type_ = Type::Simple;
  Fill fill_ = Fill::FromLeft;
  float fillAmount_ = 1;
  float borderScale_ = 1;
  float hitAlpha_ = -1;
  bool preserveAspect_ = false;
};

}  // namespace talvora
