#pragma once

#include "engine/visual/Frame.hpp"
#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// Paints flat things into a frame, each over what was there before. Units are screen pixels from the lower left
// unless a transform says otherwise.
class UiPainter {
 public:
  explicit UiPainter(Frame& frame);
  // Paints on a surface in the world, as a camera's view shows it; set the transform to that surface's placement.
  UiPainter(Frame& frame, const View& camera);

  void setTransform(const Mat4& toWorld);
  const Mat4& transform() const { return transform_; }

  void drawRect(Rect rect, Colour colour);
  // The sprite's border, if it has one, keeps its size times `borderScale`.
  void drawSprite(Rect rect, const Sprite& sprite, Colour colour = {}, float borderScale = 1);
  void drawFilled(Rect rect, const Sprite& sprite, Colour colour, Fill fill, float amount);
  // `detail` above 1 takes letters of a larger text, and shows them smaller.
  void drawText(const TextLayout& text, Vec2 lowerLeft, float opacity = 1, float detail = 1);
  // Any triangles; positions go through the transform too.
  void drawTriangles(const Sprite& texture, const std::vector<ShapeVertex>& vertices,
                     const std::vector<std::uint32_t>& indices);
  // A 3D view, for example from viewOf(); what is painted later lies over it.
  void drawView(View view);

  // False where all of it is clipped away or beyond the screen.
  bool shows(Rect rect) const;

  // Clips and masks cut what lies outside of them and of those pushed before; opacities multiply.
  void pushClip(Rect rect);
  void popClip();
  // Only the innermost mask counts. `corner` is the size of each quarter of the sprite, and half of the rectangle at
  // most.
  void pushMask(Rect rect, const Sprite& sprite, bool hole, Vec2 corner);
  void popMask();
  void pushOpacity(float opacity);
  void popOpacity();

 private:
  void quad(const ShapeDraw& state, Rect rect, Rect uv, Colour colour);
  ShapeDraw state(const TexturePtr& texture) const;
  Vec2 pixelOf(Vec2 point) const;
  Rect onScreen(Rect rect) const;
  std::uint32_t colour(Colour colour) const;
  View& view();

  Frame& frame_;
  View blank_;  // what a new view of this painter looks like
  std::size_t view_;
  Mat4 transform_{1};
  Mat4 worldToPixels_, toPixels_;  // the second through the transform; both still to be divided by w
  std::vector<Rect> clips_;
  std::vector<Mask> masks_;
  std::vector<float> opacities_{1};
};

}  // namespace talvora
