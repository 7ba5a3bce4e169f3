/*
 * Draws shapes and pictures into a buffer of floating-point pixels with premultiplied alpha.
 * Shapes are functions that return a signed distance, negative inside, which `coverageAt` and
 * `softCoverage` turn into sharp or blurred edges. `paint` and `drawPicture` visit pixels through
 * `forEachPixel`, which clips to the canvas, and lay new colour over what is there, so the order
 * of calls decides what is in front. `toPicture` converts the buffer to bytes with ordinary alpha.
 */
#include "pipeline/packer/sprites/Canvas.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace talvora::pipeline {

namespace {

// Returns how much of a pixel is inside a shape. `distance` is the pixel's distance from the shape's edge.
float coverageAt(float distance) { return std::clamp(0.5f - distance, 0.0f, 1.0f); }

// Falls smoothly from 1 at `-width` to 0 at `width`, with 0.5 on the edge itself. `width` must be
// above 0. With a width of 4 and a distance of 2, `t` is 0.25 and the result about 0.16.
float softCoverage(float distance, float width) {
  const float t = std::clamp((width - distance) / (2 * width), 0.0f, 1.0f);
  return t * t * (3 - 2 * t);
}

// Returns the interpolated colour at a point, with premultiplied alpha.
Vec4 sample(const Picture& picture, Vec2 at) {
  // Pixel centres lie at halves, hence the shift. For x 3.2, `corner` is 2 and `part` 0.7, so
  // pixel 2 counts 0.3 and pixel 3 counts 0.7.
  const Vec2 corner = glm::floor(at - 0.5f), part = at - 0.5f - corner;
  Vec4 sum(0);
  for (int i = 0; i < 4; ++i) {
    const int x = int(corner.x) + i % 2, y = int(corner.y) + i / 2;
    // Neighbours outside the picture count as transparent, which softens its border when it is
    // rotated.
    if (x < 0 || y < 0 || x >= picture.width() || y >= picture.height()) continue;
    const std::uint8_t* p = picture.pixel(x, y);
    const float alpha = float(p[3]) / 255;
    const float weight = (i % 2 ? part.x : 1 - part.x) * (i / 2 ? part.y : 1 - part.y);
    // Colour is multiplied by alpha before it is averaged, or the hidden colour of transparent
    // pixels would tint the edges.
    sum += Vec4(Vec3(p[0], p[1], p[2]) / 255.0f * alpha, alpha) * weight;
  }
  return sum;
}

}  // namespace

Colour mix(Colour a, Colour b, float amount) { return lerp(a, b, amount); }

Canvas::Canvas(int width, int height) : width_(width), height_(height), pixels_(std::size_t(width) * height, Vec4(0)) {}

// Doesn't check `x` and `y`; callers must pass pixels inside the canvas, as `forEachPixel` does.
void Canvas::blend(int x, int y, Colour colour, float coverage) {
  const float alpha = colour.a * coverage;
  if (alpha <= 0) return;
  Vec4& pixel = pixels_[std::size_t(y) * width_ + x];
  pixel = Vec4(Vec3(colour.r, colour.g, colour.b) * alpha, alpha) + pixel * (1 - alpha);
}

// An area outside the canvas can give a right edge that isn't beyond the left one. Loops over it
// then do nothing, but sizes computed from it must be clamped to 0.
Canvas::Pixels Canvas::pixelsIn(Rect area) const {
  return {std::max(0, int(area.min.x)), std::max(0, int(area.min.y)), std::min(width_, int(area.max().x) + 1),
          std::min(height_, int(area.max().y) + 1)};
}

template <class Visit>
void Canvas::forEachPixel(Rect area, Visit visit) {
  const Pixels pixels = pixelsIn(area);
  for (int y = pixels.top; y < pixels.bottom; ++y) {
    for (int x = pixels.left; x < pixels.right; ++x) visit(x, y, Vec2(float(x) + 0.5f, float(y) + 0.5f));
  }
}

void Canvas::paint(const Shape& shape, const ShapePaint& paint) {
  // The shadow is moved down by the lip and half its width, and blurs one width further. With a
  // lip and shadow of 5 it reaches 12.5 pixels, within the margin of 16.
  const float margin = 1 + paint.lip + paint.shadow * 2;
  forEachPixel({shape.area.min - margin, shape.area.size + margin * 2}, [&](int x, int y, Vec2 at) {
    if (paint.shadow > 0) {
      // Subtracting from the point moves the shape down by the same amount.
      const float distance = shape(at - Vec2(0, paint.lip + paint.shadow * 0.5f));
      blend(x, y, {0.25f, 0.13f, 0.05f, 0.38f}, softCoverage(distance, paint.shadow) * paint.opacity);
    }
    if (paint.lip > 0) {
      // The thick lower edge is a copy of `shape`, moved down.
      const float distance = std::min(shape(at - Vec2(0, paint.lip)), shape(at - Vec2(0, paint.lip * 0.5f)));
      // The second, smaller copy leaves a band of rim colour visible around the lip.
      blend(x, y, paint.rim > 0 ? paint.rimColour : paint.lipColour, coverageAt(distance) * paint.opacity);
      blend(x, y, paint.lipColour, coverageAt(distance + paint.rim) * paint.opacity);
    }
    const float distance = shape(at);
    // The rim and face have no coverage this far out, so only the shadow and lip matter here.
    if (distance > 1) return;
    if (paint.rim > 0) blend(x, y, paint.rimColour, coverageAt(distance) * paint.opacity);

    const float inside = distance + paint.rim;
    // The gradient spans the height of the canvas, not of the shape, so a small shape shows only
    // part of it.
    const float down = at.y / float(height_);
    Colour face = mix(paint.top, paint.bottom, down);
    if (paint.highlight > 0) {
      // Only highlight edges that face up. There, the next pixel above is further outside the shape.
      const float facingUp = std::clamp((shape(at - Vec2(0, 1)) - distance), 0.0f, 1.0f);
      // The line is brightest 2 pixels inside the face and vanishes at 0 and 4 pixels.
      const float line = softCoverage(std::abs(inside + 2.0f) - 1.0f, 1.0f);
      face = mix(face, Colour{1, 1, 1, face.a}, paint.highlight * line * facingUp);
    }
    if (paint.gloss > 0) {
      // The shine starts 3 pixels inside the face, is full at 5, and ends at 46% of the canvas
      // height with a soft edge of 2 pixels.
      const float shine =
          coverageAt((inside + 4) * 0.5f) * std::clamp((0.46f - down) * float(height_) * 0.5f, 0.0f, 1.0f);
      face = mix(face, Colour{1, 1, 1, face.a}, paint.gloss * shine * (1 - down));
    }
    // With a fade of 8, the face is transparent at its edge and opaque from 8 pixels inside.
    const float shown =
        paint.fade > 0 ? softCoverage(inside + paint.fade * 0.5f, paint.fade * 0.5f) : coverageAt(inside);
    blend(x, y, face, shown * paint.opacity);
  });
}

void Canvas::drawPicture(const Picture& picture, Rect area, float degrees, float shadow, float opacity,
                         const Colour* tint) {
  if (picture.empty()) return;
  // Scale large pictures down first, because `sample` only reads four pixels.
  const float scale = std::min(area.size.x / float(picture.width()), area.size.y / float(picture.height()));
  // The smaller scale keeps the proportions: a picture of 200 x 100 in an area of 100 x 100
  // becomes 100 x 50, centred.
  const Vec2 size = Vec2(picture.width(), picture.height()) * scale;
  const Picture source = scale < 1 ? picture.scaled(int(std::lround(size.x)), int(std::lround(size.y))) : picture;
  const Vec2 toSource = Vec2(source.width(), source.height()) / size;
  const float angle = degrees * std::numbers::pi_v<float> / 180, sine = std::sin(angle), cosine = std::cos(angle);
  const auto colourAt = [&](Vec2 at) {
    const Vec2 off = at - area.centre();
    // Rotates backwards, from the canvas to the picture, so that each pixel gets a colour and no
    // holes appear. At 90 degrees, a point right of the centre reads from the top of the picture,
    // which is a clockwise turn.
    const Vec2 turned(off.x * cosine + off.y * sine, off.y * cosine - off.x * sine);
    return sample(source, (turned + size * 0.5f) * toSource);
  };
  // Half the diagonal is enough for any angle.
  const float reach = glm::length(size) * 0.5f + shadow * 2 + 1;
  const Rect around{area.centre() - reach, Vec2(reach * 2)};

  const Pixels place = pixelsIn(around);
  const auto width = std::size_t(std::max(0, place.right - place.left));
  std::vector<Vec4> layer;
  layer.reserve(width * std::size_t(std::max(0, place.bottom - place.top)));
  // Fills the layer in the order in which `forEachPixel` visits pixels, row by row. `layerAt`
  // relies on this and on `place` coming from the same area.
  forEachPixel(around, [&](int, int, Vec2 at) { layer.push_back(colourAt(at) * opacity); });
  const auto layerAt = [&](int x, int y) {
    return layer[std::size_t(y - place.top) * width + std::size_t(x - place.left)];
  };
  const auto alphaAt = [&](int x, int y) {
    return x < place.left || y < place.top || x >= place.right || y >= place.bottom ? 0 : layerAt(x, y).a;
  };
  const int step = std::max(1, int(std::lround(shadow * 0.6f)));
  forEachPixel(around, [&](int x, int y, Vec2) {
    if (shadow > 0) {
      float sum = 0;
      // Averages the alpha of nine points at the same height or above, so the shadow falls
      // downwards. A shadow of 5 puts them 3 pixels apart.
      for (int i = 0; i < 9; ++i) sum += alphaAt(x - (i % 3 - 1) * step, y - i / 3 * step);
      blend(x, y, {0.2f, 0.1f, 0.05f, 0.35f}, sum / 9);
    }
    Vec4 colour = layerAt(x, y);
    if (colour.a <= 0) return;
    // A tint replaces the picture's colours and keeps only its alpha, multiplied by the tint's
    // own.
    if (tint) colour = Vec4(tint->r, tint->g, tint->b, 1) * (colour.a * tint->a);
    Vec4& pixel = pixels_[std::size_t(y) * width_ + x];
    // `blend` would multiply by alpha a second time, as the layer is already premultiplied.
    pixel = colour + pixel * (1 - colour.a);
  });
}

void Canvas::clipTo(const Shape& shape) {
  for (int y = 0; y < height_; ++y) {
    for (int x = 0; x < width_; ++x)
      pixels_[std::size_t(y) * width_ + x] *= coverageAt(shape(Vec2(float(x) + 0.5f, float(y) + 0.5f)));
  }
}

Picture Canvas::toPicture() const {
  Picture picture(width_, height_);
  for (int y = 0; y < height_; ++y) {
    for (int x = 0; x < width_; ++x) {
      const Vec4 pixel = pixels_[std::size_t(y) * width_ + x];
      std::uint8_t* out = picture.pixel(x, y);
      for (int i = 0; i < 3; ++i)
        out[i] = pixel.a > 0 ? std::uint8_t(std::lround(std::clamp(pixel[i] / pixel.a, 0.0f, 1.0f) * 255)) : 0;
      out[3] = std::uint8_t(std::lround(std::clamp(pixel.a, 0.0f, 1.0f) * 255));
    }
  }
  return picture;
}

}  // namespace talvora::pipeline
