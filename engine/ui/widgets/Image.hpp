#pragma once

#include "engine/ui/Graphic.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// Draws a sprite, or a plain colour if it has none.
class Image : public Graphic {
 public:
  enum class Type {
    Simple,  // stretches the sprite
    Sliced,  // stretches all but the borders
    Tiled,
    Filled,  // shows a part of the sprite, see setFill
  };

  const Sprite& sprite() const { return sprite_; }
  void setSprite(Sprite sprite);
  Type type() const { return type_; }
  void setType(Type type);
  float borderScale() const { return borderScale_; }  // scale of the borders if Sliced

  void setFill(Fill direction, float amount);
  float fillAmount() const { return fillAmount_; }  // from 0 to 1
  void setFillAmount(float amount) { setFill(fill_, amount); }

  void setPreserveAspect(bool preserve);
  // Resizes the rectangle to the sprite's size in pixels.
  void setNativeSize();

  // Pointers pass through where the sprite's alpha is `alpha` or lower. If `alpha` is negative, which is the default,
  // the whole rectangle is touchable.
  void setHitAlpha(float alpha) { hitAlpha_ = alpha; }
  // Returns the sprite's alpha at a point of the rectangle, as drawn there. 1 if there is no sprite.
  float alphaAt(Vec2 localPoint) const;

  bool blocksPointerAt(Vec2 localPoint) const override;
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
