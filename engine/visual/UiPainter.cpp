/*
 * Turns rectangles, sprites, fills and text into quads and triangles and appends them to views of
 * a Frame. Vertex positions are moved to the world by the transform, while clips and masks are
 * converted to screen pixels as soon as they are pushed. Shapes gather in one view, which view()
 * creates when the first of them needs it and drawView() ends, so that the order of the calls is
 * the order of the layers. Clips and opacities are stored already combined with those below them
 * on their stacks, so only the top entry is read.
 */
#include "engine/visual/UiPainter.hpp"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/geometric.hpp>

#include "engine/visual/text/Font.hpp"

namespace talvora {
namespace {

constexpr float Depth = 10000;  // maximum distance of UI elements from the screen's plane when they are rotated
// In pixels. Larger letters are rendered at this size and then stretched: one of 400 pixels is
// enlarged 2.5 times.
constexpr int LargestLetter = 160;
constexpr Colour PaleOutline{1, 0.98f, 0.92f};  // for dark letters, which would be illegible with a dark outline

// Only checks green, which contributes most to the brightness. Red therefore counts as dark.
bool isDark(Colour colour) { return colour.g < 0.35f; }

Rect intersectRects(Rect a, Rect b) {
  const Vec2 min = glm::max(a.min, b.min), max = glm::min(a.max(), b.max());
  // Without the lower limit, separate rectangles would get a negative size. For 0 to 10 and 20 to
  // 30, the size is 0 instead of -10.
  return {min, glm::max(max - min, Vec2(0))};
}

Vec2 pointInRect(Rect rect, Vec2 part) { return rect.min + rect.size * part; }

// Clip coordinates run from -1 to 1, so they are scaled by half the size and moved to the centre:
// in a view 800 pixels wide that starts at 0, -1 becomes 0 and 1 becomes 800. The division by w is
// left to pixelOf().
Mat4 worldToPixels(const View& view) {
  Mat4 toPixels(1);
  toPixels[0][0] = view.pixels.size.x * 0.5f;
  toPixels[1][1] = view.pixels.size.y * 0.5f;
  toPixels[3] = Vec4(view.pixels.centre(), 0, 1);
  return toPixels * view.toClip * view.toCamera;
}

// Returns the outline of a radial fill, clockwise from the top, in a square from (0, 0) to (1, 1). Starts with the
// centre.
std::vector<Vec2> radialFillOutline(float amount) {
  const auto onEdge = [](float turn) {
    const float angle = turn * 6.2831853f;
    const Vec2 way(std::sin(angle), std::cos(angle));
    // Dividing by the longer component stretches the direction until it meets the square's edge. A
    // turn of 0.125 points to (0.71, 0.71) and ends at the corner (1, 1).
    return Vec2(0.5f) + way * (0.5f / std::max(std::abs(way.x), std::abs(way.y)));
  };
  std::vector<Vec2> points{Vec2(0.5f), onEdge(0)};
  // The corners lie at odd eighths of a turn. Without them, the outline would cut across the
  // square. An amount of 0.5 passes two of them and ends at (0.5, 0).
  for (const float corner : {0.125f, 0.375f, 0.625f, 0.875f}) {
    if (corner < amount) points.push_back(onEdge(corner));
  }
  points.push_back(onEdge(amount));
  return points;
}

}  // namespace

// An index equal to the number of views means that there is no view for shapes yet. Nothing is
// added to the frame until something is drawn.
UiPainter::UiPainter(Frame& frame) : frame_(frame), view_(frame.views.size()) {
  blank_.pixels = {{0, 0}, frame.screen};
  blank_.toClip = glm::orthoLH_NO(0.0f, frame.screen.x, 0.0f, frame.screen.y, -Depth, Depth);
  worldToPixels_ = toPixels_ = worldToPixels(blank_);
}

// Takes over only the camera's area, matrices and eye, not its shapes or its clip.
UiPainter::UiPainter(Frame& frame, const View& camera) : frame_(frame), view_(frame.views.size()) {
  blank_.pixels = camera.pixels;
  blank_.toCamera = camera.toCamera;
  blank_.toClip = camera.toClip;
  blank_.eye = camera.eye;
  worldToPixels_ = toPixels_ = worldToPixels(blank_);
}

// Replaces the previous transform instead of adding to it. Clips and masks that were pushed before
// stay where they are, because they are stored in pixels.
void UiPainter::setTransform(const Mat4& toWorld) {
  transform_ = toWorld;
  toPixels_ = worldToPixels_ * toWorld;
}

View& UiPainter::view() {
  if (view_ >= frame_.views.size()) {
    view_ = frame_.views.size();
    frame_.views.push_back(blank_);
  }
  return frame_.views[view_];
}

void UiPainter::drawView(View view) {
  if (!clips_.empty()) view.clip = clips_.back();
  // The clip is replaced, but the view's own opacity is kept as a factor. Masks are not passed on.
  view.opacity *= opacities_.back();
  frame_.views.push_back(std::move(view));
  view_ = frame_.views.size();  // later shapes get a new view above this one
}

Vec2 UiPainter::pixelOf(Vec2 point) const {
  // Points of the UI have z = 0, so the third column is left out. The division by w matters when a
  // camera with perspective is used.
  const Vec4 pixel = toPixels_[0] * point.x + toPixels_[1] * point.y + toPixels_[3];
  return Vec2(pixel) / pixel.w;
}

// Returns the upright box around the four corners. For a rotated rectangle it is larger than the
// rectangle itself: a square of 100 pixels turned by 45 degrees gives a box of about 141.
Rect UiPainter::boundsOnScreen(Rect rect) const {
  Vec2 min = pixelOf(rect.min), max = min;
  for (const Vec2 corner : {Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)}) {
    const Vec2 pixel = pixelOf(pointInRect(rect, corner));
    min = glm::min(min, pixel);
    max = glm::max(max, pixel);
  }
  return {min, max - min};
}

std::uint32_t UiPainter::packWithOpacity(Colour colour) const {
  return packColour(colour.withAlpha(colour.a * opacities_.back()));
}

ShapeDraw UiPainter::state(const TexturePtr& texture) const {
  ShapeDraw state{.texture = texture};
  if (!clips_.empty()) state.clip = clips_.back();
  if (!masks_.empty()) state.mask = masks_.back();
  return state;
}

void UiPainter::drawQuad(const ShapeDraw& state, Rect rect, Rect uv, Colour tint) {
  if (rect.size.x == 0 || rect.size.y == 0) return;
  const std::uint32_t mixed = packWithOpacity(tint);
  // Transforms the two edges and one corner instead of four points. This leaves out w, so the
  // transform must not contain a perspective.
  const Vec3 right = Vec3(transform_[0]) * rect.size.x, up = Vec3(transform_[1]) * rect.size.y;
  const Vec3 start = Vec3(transform_[0]) * rect.min.x + Vec3(transform_[1]) * rect.min.y + Vec3(transform_[3]);
  const Vec2 end = uv.max();
  const ShapeVertex corners[4] = {{start, uv.min, mixed},
                                  {start + right, {end.x, uv.min.y}, mixed},
                                  {start + up, {uv.min.x, end.y}, mixed},
                                  {start + right + up, end, mixed}};
  view().addQuad(state, corners);
}

void UiPainter::drawRect(Rect rect, Colour colour) { drawQuad(state(nullptr), rect, {}, colour); }

void UiPainter::drawSprite(Rect rect, const Sprite& sprite, Colour colour, float borderScale) {
  const Rect uv = sprite.uv();
  // One quad is enough if there is no border to protect from stretching.
  if (sprite.border == Border{} || !sprite) return drawQuad(state(sprite.texture), rect, uv, colour);

  // On each axis, a sprite has two borders and a middle that is stretched. If there is too little space for the middle,
  // it is cropped instead of shrunk, because shrinking would blur it.
  struct Strip {
    float from, to, spriteFrom, spriteTo;
  };
  // Splits one axis. A sprite of 40 pixels with borders of 10, drawn at a length of 100, gets
  // strips of 10, 80 and 10, and the middle one shows 0.25 to 0.75 of the sprite. At a length of
  // 30, only 10 pixels remain for the middle's 20, so 5 are hidden on each side and it shows 0.375
  // to 0.625.
  const auto strips = [](float length, float spriteLength, float low, float high, float scale) {
    const float wanted = (low + high) * scale;
    // If even the borders don't fit, they shrink together until they fill the length, and nothing
    // is left for the middle.
    if (wanted > length) scale *= length / wanted;
    const float start = low * scale, end = length - high * scale;
    const float middle = spriteLength - low - high, hidden = std::max(0.0f, middle - (end - start) / scale) / 2;
    return std::array<Strip, 3>{{{0, start, 0, low / spriteLength},
                                 {start, end, (low + hidden) / spriteLength, (low + middle - hidden) / spriteLength},
                                 {end, length, 1 - high / spriteLength, 1}}};
  };
  const Border& border = sprite.border;
  const auto columns = strips(rect.size.x, sprite.size().x, border.left, border.right, borderScale);
  const auto rows = strips(rect.size.y, sprite.size().y, border.bottom, border.top, borderScale);
  // drawQuad() skips strips without a size, so a sprite with borders only on the left and right
  // takes three quads instead of nine.
  for (const Strip& row : rows) {
    for (const Strip& column : columns) {
      const Vec2 from(column.spriteFrom, row.spriteFrom), to(column.spriteTo, row.spriteTo);
      drawQuad(state(sprite.texture),
               {rect.min + Vec2(column.from, row.from), {column.to - column.from, row.to - row.from}},
               {pointInRect(uv, from), (to - from) * uv.size}, colour);
    }
  }
}

void UiPainter::drawFilled(Rect rect, const Sprite& sprite, Colour tint, Fill fill, float amount) {
  amount = std::clamp(amount, 0.0f, 1.0f);
  const Rect uv = sprite.uv();
  if (amount == 0) return;
  // A complete radial fill is the whole rectangle, so it takes the simpler way below.
  if (fill == Fill::Radial && amount < 1) {
    std::vector<ShapeVertex> vertices;
    std::vector<std::uint32_t> indices;
    for (const Vec2 part : radialFillOutline(amount)) {
      // Neither the transform nor the opacity is applied here, because drawTriangles() does both.
      // Applying them here too would count them twice.
      vertices.push_back({Vec3(pointInRect(rect, part), 0), pointInRect(uv, part), packColour(tint)});
    }
    // Each triangle joins the centre, which is vertex 0, with two neighbouring points of the
    // outline.
    for (std::uint32_t i = 1; i + 1 < vertices.size(); ++i) indices.insert(indices.end(), {0, i, i + 1});
    return drawTriangles(sprite, vertices, indices);
  }
  // The same part is cut from the rectangle and from the sprite, so the sprite is uncovered
  // instead of squeezed. With FromRight and 0.3, both show 0.7 to 1.
  Rect part{{0, 0}, {1, 1}};
  if (fill == Fill::FromLeft || fill == Fill::FromRight) part.size.x = amount;
  if (fill == Fill::FromBottom || fill == Fill::FromTop) part.size.y = amount;
  if (fill == Fill::FromRight) part.min.x = 1 - amount;
  if (fill == Fill::FromTop) part.min.y = 1 - amount;
  drawQuad(state(sprite.texture), {pointInRect(rect, part.min), rect.size * part.size},
           {pointInRect(uv, part.min), uv.size * part.size}, tint);
}

void UiPainter::drawTriangles(const Sprite& texture, const std::vector<ShapeVertex>& vertices,
                              const std::vector<std::uint32_t>& indices) {
  std::vector<ShapeVertex> moved = vertices;
  for (ShapeVertex& vertex : moved) {
    vertex.position = Vec3(transform_ * Vec4(vertex.position, 1));
    // Alpha is the highest byte. With an opacity of 0.5, 200 becomes 100, and the other three
    // bytes stay as they are.
    const auto alpha = std::uint32_t(std::lround(float(vertex.colour >> 24) * opacities_.back()));
    vertex.colour = (vertex.colour & 0xffffff) | alpha << 24;
  }
  view().addTriangles(state(texture.texture), moved, indices);
}

void UiPainter::drawText(const TextLayout& text, Vec2 lowerLeft, float opacity, float detail) {
  if (text.letters().empty()) return;
  const TextStyle& style = text.style();
  // Measures on the screen how far one unit leads to the right and up. With perspective, this
  // holds for the lower left corner and is used for the whole text.
  const Vec2 origin = pixelOf(lowerLeft), right = pixelOf(lowerLeft + Vec2(1, 0)) - origin,
             up = pixelOf(lowerLeft + Vec2(0, 1)) - origin;
  const float pixelsPerUnit = glm::length(up);
  // Written as a negation so that NaN is rejected as well.
  if (!(pixelsPerUnit > 0.001f)) return;
  // Text is only sharp if its pixels match those of the screen, so it is aligned to them unless it is rotated or
  // scaled.
  const bool isFlat = detail == 1 && blank_.toCamera == Mat4(1) && std::abs(right.y) < 0.001f &&
                      std::abs(up.x) < 0.001f && right.x > 0 && up.y > 0;

  // Draws all letters once, in the colour `only` or, if it is null, in their own colours.
  const auto pass = [&](Vec2 offset, float outline, const Colour* only) {
    for (const TextLayout::Letter& letter : text.letters()) {
      if (!(letter.size > 0)) continue;
      const int size = std::clamp(int(std::lround(letter.size * pixelsPerUnit * detail)), 1, LargestLetter);
      // Converts the outline to pixels of the glyph: 2 units around a letter of 20 units that is
      // rendered at 30 pixels become 3. At least one pixel keeps thin outlines from vanishing.
      const int rim = outline > 0 ? std::max(1, int(std::lround(outline * float(size) / letter.size))) : 0;
      const Glyph& glyph = Font::standard().glyph(letter.cluster, letter.bold, size, rim);
      if (!glyph.sprite) continue;
      float unit = letter.size / float(size);  // size of a glyph's pixel in UI units
      Vec2 pen = lowerLeft + letter.pen + offset;
      // Maps each pixel of the glyph to exactly one on the screen, although `size` was rounded,
      // and moves the pen to a whole pixel, such as from 10.3 to 10. Letters at the size limit are
      // left out, since they may have to be stretched.
      if (isFlat && size < LargestLetter) {
        unit = 1 / pixelsPerUnit;
        const Vec2 pixel = pixelOf(pen);
        pen += (glm::round(pixel) - pixel) / pixelsPerUnit;
      }
      // White leaves the colours of a coloured glyph unchanged, so only the letter's alpha has an
      // effect.
      Colour colour = only ? *only : glyph.coloured ? Colour{1, 1, 1, letter.colour.a} : letter.colour;
      // Comparing the addresses tells the outline's pass from the shadow's, which keeps its
      // colour.
      if (only == &style.outlineColour && isDark(letter.colour) && isDark(*only)) colour = PaleOutline;
      colour.a *= opacity;
      drawQuad(state(glyph.sprite.texture), {pen + glyph.offset * unit, glyph.sprite.size() * unit}, glyph.sprite.uv(),
               colour);
    }
  };
  // Each pass covers the whole text before the next one starts. Otherwise, the outline of a letter
  // could cover the letter before it.
  if (style.shadow != Vec2(0)) pass(style.shadow, style.outline, &style.shadowColour);
  if (style.outline > 0) pass({0, 0}, style.outline, &style.outlineColour);
  pass({0, 0}, 0, nullptr);
}

// Tests the box around the rectangle, so a rotated one may count as visible although only its box
// reaches into the area. Merely touching the edge doesn't count.
bool UiPainter::isVisible(Rect rect) const {
  const Rect area = clips_.empty() ? blank_.pixels : clips_.back(), part = intersectRects(boundsOnScreen(rect), area);
  return part.size.x > 0 && part.size.y > 0;
}

void UiPainter::pushClip(Rect rect) {
  const Rect area = boundsOnScreen(rect);
  clips_.push_back(clips_.empty() ? area : intersectRects(clips_.back(), area));
}
// Needs a matching pushClip(), since removing from an empty vector is undefined.
void UiPainter::popClip() { clips_.pop_back(); }

void UiPainter::pushMask(Rect rect, const Sprite& sprite, bool hole, Vec2 corner) {
  // The corner becomes a fraction of the rectangle, at most half of it, so that opposite corners
  // don't overlap. A corner of 20 in 100 x 30 gives 0.2 and 0.5 instead of 0.67.
  masks_.push_back({sprite, boundsOnScreen(rect), hole, glm::min(corner / rect.size, 0.5f)});
}
void UiPainter::popMask() { masks_.pop_back(); }

void UiPainter::pushOpacity(float opacity) { opacities_.push_back(opacities_.back() * opacity); }
// The initial 1 must remain, because drawing reads the last entry without a check.
void UiPainter::popOpacity() { opacities_.pop_back(); }

}  // namespace talvora
