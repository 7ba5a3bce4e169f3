/*
 * Computes sprites pixel by pixel from distances to the edges of shapes, which are negative
 * inside. A name leads to a Look, draw visits the pixels of its picture, and paintAt lays the
 * layers over each other, from the shadow at the bottom to the sign on top. Finished sprites are
 * kept in drawn_, so later requests for a name reuse them.
 */
#include "tests/support/widgets/UiSkin.hpp"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <optional>

namespace talvora {
namespace {

constexpr Colour Cream{1, 0.957f, 0.863f}, Wood{0.612f, 0.384f, 0.22f}, Sand{0.93f, 0.85f, 0.67f},
    Orange{0.969f, 0.604f, 0.235f}, Green{0.373f, 0.749f, 0.353f}, Gold{1, 0.788f, 0.235f}, Red{0.91f, 0.337f, 0.29f},
    Blue{0.29f, 0.608f, 0.91f}, Grey{0.66f, 0.65f, 0.675f}, White{1, 1, 1};

enum class Sign { None, Cross, Check, Arrow };

// A rounded sheet with a rim, a darker lip below that makes it stand out, and a soft shadow. Sizes are in pixels.
struct Look {
  Colour colour;
  Vec2 size{96, 96};
  // Zero leaves out the rim, the lip or the shadow.
  float radius = 24, rim = 4, lip = 0, shadow = 4;
  // Without a value, the rim is a darker shade of the sheet's own colour.
  std::optional<Colour> rimColour;
  Sign sign = Sign::None;
  bool stretches = true;
};

// The sign of `by` chooses the direction and its size the distance: -0.4 goes 40% of the way to
// the dark brown, 0.25 a quarter of the way to white.
Colour shade(Colour colour, float by) {
  return lerp(colour, by < 0 ? Colour{0.2f, 0.08f, 0.05f} : White, std::abs(by));
}

const std::unordered_map<std::string, Look>& looks() {
  // The numbers after the size are radius, rim, lip and shadow, in the order of Look's fields.
  const auto button = [](Colour colour) { return Look{colour, {96, 88}, 24, 4, 7, 4}; };
  const auto round = [](Colour colour, Sign sign) {
    // The margin of 4 leaves a body of 64, for which roundedEdge reduces the radius to 32, so the
    // body is a circle.
    return Look{colour, {72, 72}, 34, 4, 4, 4, std::nullopt, sign, false};
  };
  static const std::unordered_map<std::string, Look> all{
      {"Panel", {Cream, {96, 96}, 26, 5, 0, 7, Wood}},
      {"PanelTitle", {Orange, {96, 88}, 24, 5, 5, 4, Wood}},
      {"Inset", {Sand, {64, 64}, 18, 3, 0, 0}},
      {"Field", {White, {64, 64}, 18, 3, 0, 0, Sand}},
      {"ButtonGreen", button(Green)},
      {"ButtonYellow", button(Gold)},
      {"ButtonRed", button(Red)},
      {"ButtonBlue", button(Blue)},
      {"ButtonGrey", button(Grey)},
      {"ButtonClose", round(Red, Sign::Cross)},
      {"ButtonCheck", round(Green, Sign::Check)},
      {"ButtonNext", round(Gold, Sign::Arrow)},
      {"Row", {{1, 0.98f, 0.93f}, {64, 64}, 16, 2, 0, 3, Sand}},
      {"BarBack", {shade(Sand, -0.25f), {32, 24}, 12, 2, 0, 0}},
      {"BarFill", {Green, {20, 16}, 7, 0, 0, 0}},
      {"Handle", {Cream, {48, 48}, 21, 4, 3, 3, Wood, Sign::None, false}},
      {"Circle", {White, {48, 48}, 23, 0, 0, 0, std::nullopt, Sign::None, false}},
  };
  return all;
}

// Distance to the edge of a rounded rectangle around the origin; negative inside.
float roundedEdge(Vec2 point, Vec2 size, float radius) {
  radius = std::min(radius, std::min(size.x, size.y) / 2);
  // Measures from the rectangle between the centres of the corners. For size 20 by 20, radius 5
  // and point (12, 0), beyond is (7, -5), and the result is 7 + 0 - 5 = 2 pixels outside.
  const Vec2 beyond = glm::abs(point) - size * 0.5f + radius;
  return glm::length(glm::max(beyond, Vec2(0))) + std::min(std::max(beyond.x, beyond.y), 0.0f) - radius;
}

float toSegment(Vec2 point, Vec2 from, Vec2 to) {
  const Vec2 along = to - from;
  // Clamping keeps the nearest point on the segment, which gives strokes round ends. The two ends
  // must differ, or this divides by zero.
  const float at = std::clamp(glm::dot(point - from, along) / glm::dot(along, along), 0.0f, 1.0f);
  return glm::distance(point, from + along * at);
}

float signEdge(Sign sign, Vec2 point) {
  constexpr float HalfStroke = 4;
  const auto stroke = [&](Vec2 from, Vec2 to) { return toSegment(point, from, to) - HalfStroke; };
  switch (sign) {
    case Sign::Cross:
      return std::min(stroke({-10, -10}, {10, 10}), stroke({-10, 10}, {10, -10}));
    case Sign::Check:
      return std::min(stroke({-12, 0}, {-3, -10}), stroke({-3, -10}, {13, 10}));
    case Sign::Arrow:
      return std::min(stroke({-5, 12}, {8, 0}), stroke({-5, -12}, {8, 0}));
    case Sign::None:
      break;
  }
  // So far outside that covered returns 0 and no sign is painted.
  return 1000;
}

// Room for the shadow, and at least for a soft edge.
float marginOf(const Look& look) { return std::max(look.shadow, 1.0f); }

// Spreads the edge over one pixel: -0.5 is fully covered, 0 half and 0.5 not at all.
float covered(float edge) { return std::clamp(0.5f - edge, 0.0f, 1.0f); }

// Lays a colour over what is there.
void lay(Colour& below, Colour colour, float alpha) {
  alpha *= colour.a;
  // Half-transparent over half-transparent gives 0.5 + 0.5 * 0.5 = 0.75, of which the new colour
  // makes up 0.5 / 0.75, or two thirds. If both are fully transparent, the division is skipped.
  const float total = alpha + below.a * (1 - alpha);
  if (total > 0) below = lerp(below, colour, alpha / total).withAlpha(total);
}

Colour paintAt(const Look& look, Vec2 point) {
  Colour pixel{0, 0, 0, 0};
  const Vec2 body = look.size - Vec2(marginOf(look) * 2);
  const Vec2 face = body - Vec2(look.rim * 2, look.rim * 2 + look.lip);
  // The face is shorter by the lip and moves up by half of it, so the lip shows only below. For
  // ButtonGreen, the body is 88 by 80 and the face 80 by 65, raised by 3.5.
  const Vec2 onFace = point - Vec2(0, look.lip * 0.5f);
  if (look.shadow > 0) {
    // The shadow lies half its size lower than the body and fades over its whole size instead of
    // one pixel.
    const float edge = roundedEdge(point + Vec2(0, look.shadow * 0.5f), body, look.radius);
    lay(pixel, {0.25f, 0.12f, 0.05f, 0.3f}, std::clamp(0.5f - edge / look.shadow, 0.0f, 1.0f));
  }
  if (look.rim > 0)
    lay(pixel, look.rimColour.value_or(shade(look.colour, -0.4f)), covered(roundedEdge(point, body, look.radius)));
  if (look.lip > 0)
    lay(pixel, shade(look.colour, -0.2f),
        covered(roundedEdge(point, body - Vec2(look.rim * 2), look.radius - look.rim)));

  // Height runs from 0 at the bottom of the face to 1 at its top, so the colour gets lighter
  // upwards.
  const float edge = roundedEdge(onFace, face, look.radius - look.rim), height = onFace.y / face.y + 0.5f;
  lay(pixel, lerp(look.colour, shade(look.colour, 0.25f), height), covered(edge));
  if (look.lip > 0) {  // light from above catches the upper edge
    const float shine = covered(std::abs(edge + 3) - 1) * std::clamp(height * 3 - 2, 0.0f, 1.0f);
    lay(pixel, White.withAlpha(0.6f), shine);
  }
  lay(pixel, White, covered(signEdge(look.sign, onFace)));
  return pixel;
}

Sprite draw(const std::string& name, const Look& look) {
  const int width = int(look.size.x), height = int(look.size.y);
  Picture picture(width, height);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Takes the pixel's centre relative to the middle of the picture. Rows count downwards but
      // paintAt's y points up, so row 0 of an 88 pixel picture is at 43.5.
      const Vec2 point = Vec2(float(x) + 0.5f, float(height - y) - 0.5f) - look.size * 0.5f;
      const Colour colour = paintAt(look, point);
      const float channels[] = {colour.r, colour.g, colour.b, colour.a};
      for (int i = 0; i < 4; ++i)
        picture.pixel(x, y)[i] = std::uint8_t(std::lround(std::clamp(channels[i], 0.0f, 1.0f) * 255));
    }
  }
  // The border contains the margin and the whole corner, so stretching doesn't distort the curves.
  // ButtonGreen gets 4 + 24 = 28, and 35 below because of its lip.
  const float side = marginOf(look) + look.radius, below = side + look.lip;
  const Border border = look.stretches ? Border{side, below, side, side} : Border{};
  return Sprite(std::make_shared<Texture>(std::move(picture)), {{0, 0}, look.size}, border, name);
}

}  // namespace

Sprite UiSkin::sprite(const std::string& name) {
  const auto look = looks().find(name);
  // Returning before drawn_ is touched keeps unknown names out of it.
  if (look == looks().end()) return {};
  Sprite& sprite = drawn_[name];
  if (!sprite) sprite = draw(name, look->second);
  return sprite;
}

}  // namespace talvora
