#pragma once

#include "engine/visual/Frame.hpp"
#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// Draws 2D shapes into a frame, each over the previous ones. Without a transform, units are screen pixels from the
// lower left.
class UiPainter {
 public:
  explicit UiPainter(Frame& frame);
  // Draws on a surface in the world, as seen by `camera`. Pass the surface's matrix to setTransform().
  UiPainter(Frame& frame, const View& camera);

  void setTransform(const Mat4& toWorld);
  const Mat4& transform() const { return transform_; }

  void drawRect(Rect rect, Colour colour);
  // Stretches the sprite except for its border, which is scaled by `borderScale`.
  void drawSprite(Rect rect, const Sprite& sprite, Colour colour = {}, float borderScale = 1);
  void drawFilled(Rect rect, const Sprite& sprite, Colour colour, Fill fill, float amount);
  // `detail` is the resolution at which letters are rendered, relative to their size on the screen.
  void drawText(const TextLayout& text, Vec2 lowerLeft, float opacity = 1, float detail = 1);
  void drawTriangles(const Sprite& texture, const std::vector<ShapeVertex>& vertices,
                     const std::vector<std::uint32_t>& indices);
  // Draws a 3D view, such as one from viewOf().
  void drawView(View view);

  // False if the rectangle is completely clipped or outside the screen.
  bool isVisible(Rect rect) const;

  // Limits drawing to a rectangle, in addition to the previous clips.
  void pushClip(Rect rect);
  void popClip();
  // Until popMask(), draws only inside the sprite's shape, or only outside it if `hole` is true. Ignores earlier masks.
  // The sprite fills `rect`: its corners have the size `corner`, and its middle is stretched.
  void pushMask(Rect rect, const Sprite& sprite, bool hole, Vec2 corner);
  void popMask();
  void pushOpacity(float opacity);
  void popOpacity();

 private:
  void drawQuad(const ShapeDraw& state, Rect rect, Rect uv, Colour colour);
  ShapeDraw state(const TexturePtr& texture) const;
  Vec2 pixelOf(Vec2 point) const;
  Rect boundsOnScreen(Rect rect) const;
  std::uint32_t packWithOpacity(Colour colour) const;
  View& view();

  Frame& frame_;
  View blank_;  // template for new views
  std::size_t view_;
  Mat4 transform_{1};
  Mat4 worldToPixels_, toPixels_;  // results must be divided by w; toPixels_ includes transform_
  std::vector<Rect> clips_;
  std::vector<Mask> masks_;
  std::vector<float> opacities_{1};
};

}  // namespace talvora
