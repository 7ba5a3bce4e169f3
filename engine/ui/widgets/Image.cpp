/*
 * Draws a sprite in one of four ways, or a plain rectangle without one, and answers which points
 * of it can be touched. paint() and alphaAt() both start from drawnRect(), so that touches match
 * what is seen. alphaAt() maps a point back to the sprite by the same rules that paint() uses to
 * place it. Setters that change the look ask for a repaint.
 */
#include "engine/ui/widgets/Image.hpp"

#include <algorithm>
#include <cmath>

#include "engine/visual/UiPainter.hpp"

namespace talvora {
namespace {

// Converts a position along a side of the rectangle to a position along the sprite, in pixels. Only the part between
// the borders is stretched.
float toSpritePosition(float at, float length, float pixels, float low, float high) {
  // With a side of 100, a sprite of 30 and borders of 10, position 5 stays 5, and 95 becomes 25,
  // as it is 5 from the far end. The middle 80 map to 10 pixels, so 50 becomes 15.
  if (at < low) return at;
  if (at > length - high) return pixels - (length - at);
  const float middle = length - low - high;
  return middle <= 0 ? low : low + (pixels - low - high) * (at - low) / middle;
}

}  // namespace

void Image::Describe(TypeInfo<Image>& type) {
  type.inherits<Graphic>()
      .field("sprite", &Image::sprite_)
      .field("type", &Image::type_)
      .field("fill", &Image::fill_)
      .field("fillAmount", &Image::fillAmount_)
      .field("borderScale", &Image::borderScale_)
      .field("hitAlpha", &Image::hitAlpha_)
      .field("preserveAspect", &Image::preserveAspect_);
}

void Image::setSprite(Sprite sprite) {
  sprite_ = std::move(sprite);
  markChanged();
}

void Image::setType(Type type) {
  type_ = type;
  repaint();
}

// Makes the image Filled whatever its type was, and so does setFillAmount(). Setting the same
// values again costs no repaint.
void Image::setFill(Fill direction, float amount) {
  amount = std::clamp(amount, 0.0f, 1.0f);
  if (type_ == Type::Filled && fill_ == direction && fillAmount_ == amount) return;
  type_ = Type::Filled;
  fill_ = direction;
  fillAmount_ = amount;
  repaint();
}

void Image::setPreserveAspect(bool preserve) {
  preserveAspect_ = preserve;
  repaint();
}

void Image::setNativeSize() {
  if (sprite_) rect().setSize(sprite_.size());
}

// Fits the sprite into the rectangle and centres it. A sprite of 50 x 50 in 200 x 100 is scaled by
// min(4, 2) = 2 and drawn as 100 x 100, with 50 free on either side. Sliced and Tiled images
// ignore the aspect and fill everything.
Rect Image::drawnRect() const {
  const Rect whole = rect().rect();
  if (!preserveAspect_ || !sprite_ || type_ == Type::Sliced || type_ == Type::Tiled) return whole;
  const Vec2 pixels = sprite_.size();
  const float scale = std::min(whole.size.x / pixels.x, whole.size.y / pixels.y);
  const Vec2 size = pixels * scale;
  return {whole.min + (whole.size - size) * 0.5f, size};
}

float Image::alphaAt(Vec2 localPoint) const {
  if (!sprite_) return 1;
  const Rect drawn = drawnRect();
  if (!drawn.contains(localPoint)) return 0;
  const Vec2 at = localPoint - drawn.min, pixels = sprite_.size();
  if (type_ == Type::Tiled) return sprite_.alphaAt(Vec2(std::fmod(at.x, pixels.x), std::fmod(at.y, pixels.y)) / pixels);
  if (type_ != Type::Sliced) return sprite_.alphaAt(at / drawn.size);
  const Border& border = sprite_.border;
  // Dividing by the scale gives units in which the borders have their size in pixels, as
  // toSpritePosition() expects.
  const Vec2 scaled = at / borderScale_, size = drawn.size / borderScale_;
  return sprite_.alphaAt(Vec2(toSpritePosition(scaled.x, size.x, pixels.x, border.left, border.right),
                              toSpritePosition(scaled.y, size.y, pixels.y, border.bottom, border.top)) /
                         pixels);
}

// A negative limit skips the lookup. Otherwise the sprite's own alpha counts, without the image's
// colour, and free space beside a sprite with preserved aspect lets pointers through.
bool Image::blocksPointerAt(Vec2 localPoint) const { return hitAlpha_ < 0 || alphaAt(localPoint) > hitAlpha_; }

void Image::paint(UiPainter& painter) {
  const Rect drawn = drawnRect();
  const Colour colour = tintedColour();
  if (colour.a <= 0) return;  // invisible, but may receive touches
  // Also keeps the tiling below from stepping by the size of a missing sprite.
  if (!sprite_ && type_ != Type::Filled) return painter.drawRect(drawn, colour);
  switch (type_) {
    case Type::Sliced:
      return painter.drawSprite(drawn, sprite_, colour, borderScale_);
    case Type::Simple:
      return painter.drawFilled(drawn, sprite_, colour, Fill::All, 1);
    case Type::Filled:
      return paintFilled(painter, drawn, colour);
    case Type::Tiled:
      break;
  }
  const Vec2 tile = sprite_.size();
  for (float y = 0; y < drawn.size.y; y += tile.y) {
    for (float x = 0; x < drawn.size.x; x += tile.x) {
      // The last column and row are cut off at the edge. A width of 100 with tiles of 40 gives 40,
      // 40 and 20.
      const Vec2 shown = glm::min(tile, drawn.size - Vec2(x, y));
      // Texture regions are measured from the top, UI rectangles from the bottom.
      const Rect region{sprite_.region.min + Vec2(0, tile.y - shown.y), shown};
      painter.drawSprite({drawn.min + Vec2(x, y), shown}, Sprite(sprite_.texture, region), colour);
    }
  }
}

void Image::paintFilled(UiPainter& painter, Rect drawn, Colour colour) const {
  if (fill_ == Fill::Radial || sprite_.border == Border{})
    return painter.drawFilled(drawn, sprite_, colour, fill_, fillAmount_);
  // Draws the whole sprite and clips it, because drawFilled() would stretch the borders.
  Rect shown = drawn;
  const int axis = fill_ == Fill::FromLeft || fill_ == Fill::FromRight ? 0 : 1;
  shown.size[axis] *= fillAmount_;
  // The clip starts at the low end, which suits FromLeft and the upward fill. For the other two it
  // moves to the far end: a quarter of 200 from the right covers 150 to 200.
  if (fill_ == Fill::FromRight || fill_ == Fill::FromTop) shown.min[axis] = drawn.max()[axis] - shown.size[axis];
  painter.pushClip(shown);
  painter.drawSprite(drawn, sprite_, colour, borderScale_);
  painter.popClip();
}

// A sliced sprite can be drawn at any size, so it asks for none.
Vec2 Image::preferredSize(float) const { return sprite_ && type_ != Type::Sliced ? sprite_.size() : Vec2(0); }

REGISTER_COMPONENT(Image);

}  // namespace talvora
