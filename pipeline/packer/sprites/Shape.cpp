/*
 * Turns a shape's name and area into a signed distance function: negative inside, positive
 * outside. Most shapes are polygons in a unit square, where y points down and -1 is the top;
 * makePolygonDistance scales them to the area and rounds their corners. Boxes, rings, bubbles and
 * clouds are computed from formulas in makeDistanceFunction, which tries those names before it
 * searches the polygon table. The returned functions own copies of their data, so they don't
 * depend on the arguments of makeShape.
 */
#include "pipeline/packer/sprites/Shape.hpp"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>
#include <vector>

namespace talvora::pipeline {

namespace {

constexpr float Pi = std::numbers::pi_v<float>;
using Points = std::vector<Vec2>;  // coordinates from -1 to 1

// Finds the nearest point of each edge for the distance, and counts the edges to the right of `p`
// for the sign: an odd number means inside. The outline closes itself, because `j` starts at the
// last point. The direction in which the points run doesn't matter.
float distanceToPolygon(const Points& points, Vec2 p) {
  float nearest = 1e9f;
  bool inside = false;
  for (std::size_t i = 0, j = points.size() - 1; i < points.size(); j = i++) {
    const Vec2 edge = points[j] - points[i], to = p - points[i];
    const Vec2 off = to - edge * std::clamp(glm::dot(to, edge) / glm::dot(edge, edge), 0.0f, 1.0f);
    // Squared distances are compared, so that one square root at the end is enough.
    nearest = std::min(nearest, glm::dot(off, off));
    const bool above = points[i].y > p.y, otherAbove = points[j].y > p.y;
    // The division by edge.y can't be by zero, since the two ends lie on different sides of p.y.
    if (above != otherAbove && p.x < points[i].x + edge.x * (p.y - points[i].y) / edge.y) inside = !inside;
  }
  return inside ? -std::sqrt(nearest) : std::sqrt(nearest);
}

// Measures from a box that is smaller by `radius` and then subtracts the radius. With half 10x10
// and radius 4, the point (12, 0) gives q = (6, -6) and 6 - 4 = 2 outside; the centre gives -6 - 4
// = -10.
float distanceToRoundedBox(Vec2 p, Vec2 half, float radius) {
  const Vec2 q = glm::abs(p) - half + radius;
  return glm::length(glm::max(q, Vec2(0))) + std::min(std::max(q.x, q.y), 0.0f) - radius;
}

// Alternates tips of length 1 with notches of length `inner`, starting with a tip at the top. Five
// tips make ten points, 36 degrees apart.
Points starPoints(int tips, float inner) {
  Points points;
  for (int i = 0; i < tips * 2; ++i) {
    const float angle = Pi * float(i) / float(tips), length = i % 2 ? inner : 1.0f;
    points.push_back(Vec2(std::sin(angle), -std::cos(angle)) * length);
  }
  return points;
}

Points heartPoints() {
  Points points;
  for (int i = 0; i < 48; ++i) {
    const float t = 2 * Pi * float(i) / 48, s = std::sin(t);
    // The curve runs from nearly 12 at the top of the lobes to -17 at the lower tip. The next line
    // shifts, scales and flips this to -1 to 1: -(-17 + 2.5) / 14.5 = 1.
    const float y = 13 * std::cos(t) - 5 * std::cos(2 * t) - 2 * std::cos(3 * t) - std::cos(4 * t);
    points.push_back({s * s * s, -(y + 2.5f) / 14.5f});
  }
  return points;
}

Points gearPoints(int teeth) {
  Points points;
  for (int i = 0; i < teeth; ++i) {
    // `side` is a fraction of the distance between two teeth. With eight teeth, 45 degrees apart,
    // a tooth is 18 degrees wide at its tip and 28.8 at its foot.
    for (const auto& [side, length] : {std::pair(-0.32f, 0.76f), {-0.2f, 1.0f}, {0.2f, 1.0f}, {0.32f, 0.76f}}) {
      const float angle = 2 * Pi * (float(i) + side) / float(teeth);
      points.push_back(Vec2(std::sin(angle), -std::cos(angle)) * length);
    }
  }
  return points;
}

// Returns rays of light that start at the centre.
Points rayPoints(int rays) {
  Points points;
  for (int i = 0; i < rays; ++i) {
    for (const float side : {-0.25f, 0.25f}) {
      const float angle = 2 * Pi * (float(i) + side) / float(rays);
      points.push_back({std::sin(angle), -std::cos(angle)});
    }
    // Going back to the centre after two points on the rim makes a triangle of each ray and leaves
    // gaps of the same angle between them.
    points.push_back({0, 0});
  }
  return points;
}

// Returns a map pin: a round head that narrows to a tip at the bottom.
Points pinPoints() {
  constexpr float Radius = 0.78f, Centre = -0.22f;
  // The arc starts and ends where lines from the tip touch the circle, so the straight sides run
  // into the head without a corner. The tip is 1.22 from the centre, and acos(0.78 / 1.22) is
  // about 50 degrees, so the arc runs from 140 to 400 degrees, over the top.
  const float start = Pi / 2 + std::acos(Radius / (1 - Centre)), end = Pi * 3 - start;
  Points points{{0, 1}};
  for (int i = 0; i <= 32; ++i) {
    const float angle = lerp(start, end, float(i) / 32);
    points.push_back({std::cos(angle) * Radius, std::sin(angle) * Radius + Centre});
  }
  return points;
}

// Returns a cross of two bars, rotated by an angle.
Points crossPoints(float thick, float angle) {
  Points points;
  // Each arm adds one inner corner and its two outer corners. Its other inner corner is the first
  // point of the next arm.
  for (int i = 0; i < 4; ++i) {
    const float turn = angle + Pi / 2 * float(i), s = std::sin(turn), c = std::cos(turn);
    for (const Vec2 p : {Vec2(thick, -thick), Vec2(1, -thick), Vec2(1, thick)})
      points.push_back({p.x * c - p.y * s, p.x * s + p.y * c});
  }
  return points;
}

Points shieldPoints() {
  Points points{{-0.9f, -0.8f}, {0, -1}, {0.9f, -0.8f}};
  for (int i = 0; i <= 12; ++i) {
    const float t = float(i) / 12;
    points.push_back({0.9f * std::cos(t * Pi / 2), 0.05f + 0.95f * t});
  }
  // Mirrors the right side upwards. It starts at 11 because the first loop has already added the
  // tip at the bottom.
  for (int i = 11; i >= 0; --i) {
    const float t = float(i) / 12;
    points.push_back({-0.9f * std::cos(t * Pi / 2), 0.05f + 0.95f * t});
  }
  return points;
}

// Returns an arrow that follows three quarters of a circle.
Points roundArrowPoints() {
  constexpr float Outer = 0.9f, Inner = 0.42f, Middle = (Outer + Inner) / 2, Head = 0.52f;
  constexpr int Steps = 24;
  const auto at = [](float turn, float length) {
    return Vec2(std::sin(turn * 2 * Pi), -std::cos(turn * 2 * Pi)) * length;
  };
  Points points;
  // Follows the outer edge clockwise from the top to the left, adds the head, which points up
  // there, and returns along the inner edge to close the outline.
  for (int i = 0; i <= Steps; ++i) points.push_back(at(0.75f * float(i) / Steps, Outer));
  points.push_back(at(0.75f, Middle + Head));
  points.push_back(at(0.75f, Middle) + Vec2(0, -Head * 1.2f));
  points.push_back(at(0.75f, Middle - Head));
  for (int i = Steps; i >= 0; --i) points.push_back(at(0.75f * float(i) / Steps, Inner));
  return points;
}

const std::map<std::string, Points>& polygons() {
  // Built once, at the first call. The reference stays valid afterwards.
  static const std::map<std::string, Points> all{
      {"star", starPoints(5, 0.52f)},
      {"sparkle", starPoints(4, 0.3f)},
      {"bang", starPoints(9, 0.58f)},
      {"burst", starPoints(12, 0.8f)},
      {"gear", gearPoints(8)},
      {"rays", rayPoints(11)},
      {"hexagon", {{-0.5f, -0.87f}, {0.5f, -0.87f}, {1, 0}, {0.5f, 0.87f}, {-0.5f, 0.87f}, {-1, 0}}},
      {"diamond", {{0, -1}, {1, 0}, {0, 1}, {-1, 0}}},
      {"triangle", {{0, -1}, {1, 1}, {-1, 1}}},
      {"wedge", {{-1, -1}, {1, -1}, {0, 1}}},
      {"gem", {{-0.58f, -1}, {0.58f, -1}, {1, -0.36f}, {0, 1}, {-1, -0.36f}}},
      {"bucket", {{-1, -1}, {1, -1}, {0.72f, 1}, {-0.72f, 1}}},
      {"arrow", {{-0.9f, -0.35f}, {0, -0.35f}, {0, -0.9f}, {0.95f, 0}, {0, 0.9f}, {0, 0.35f}, {-0.9f, 0.35f}}},
      {"chevron", {{-0.5f, -0.9f}, {0, -0.9f}, {0.7f, 0}, {0, 0.9f}, {-0.5f, 0.9f}, {0.2f, 0}}},
      {"ribbon", {{-1, -0.7f}, {1, -0.7f}, {0.86f, 0}, {1, 0.7f}, {-1, 0.7f}, {-0.86f, 0}}},
      {"cross", crossPoints(0.26f, Pi / 4)},
      {"plus", crossPoints(0.26f, 0)},
      {"minus", {{-1, -0.26f}, {1, -0.26f}, {1, 0.26f}, {-1, 0.26f}}},
      {"check", {{-1, 0.05f}, {-0.6f, -0.35f}, {-0.25f, 0}, {0.6f, -0.85f}, {1, -0.45f}, {-0.25f, 0.8f}}},
      {"turn", roundArrowPoints()},
      {"heart", heartPoints()},
      {"pin", pinPoints()},
      {"shield", shieldPoints()},
  };
  return all;
}

using Distance = std::function<float(Vec2)>;

Distance makePolygonDistance(const Points& unit, Vec2 centre, Vec2 half, float radius) {
  Points points;
  // The points move inwards by the radius, and subtracting it from the distance moves the outline
  // out again. With half 32 and radius 4, a point at 1 lands on 28 and its rounded corner reaches
  // 32.
  const Vec2 inner = half - radius;
  for (const Vec2 point : unit) points.push_back(centre + point * inner);
  return [points = std::move(points), radius](Vec2 p) { return distanceToPolygon(points, p) - radius; };
}

Distance makeDistanceFunction(const std::string& name, Rect area, float radius) {
  const Vec2 centre = area.centre(), half = area.size * 0.5f;
  // A larger radius would turn the inner box or polygon inside out.
  radius = std::min({radius, half.x, half.y});
  if (name == "round") return [=](Vec2 p) { return distanceToRoundedBox(p - centre, half, radius); };
  // In an area that isn't square this gives a capsule: 60x40 has ends of radius 20 and straight
  // sides of length 20.
  if (name == "circle") return [=](Vec2 p) { return distanceToRoundedBox(p - centre, half, std::min(half.x, half.y)); };
  if (name == "ring") {
    // A ring that is wider than it is tall is drawn in perspective: its line is thinner at the top and bottom.
    const Vec2 upright(1, half.x / half.y);
    // Stretches y until the ring is a circle of radius half.x. With half 40x20 and radius 5, the
    // line is 10 wide at the sides and 5 at the top.
    return [=](Vec2 p) { return std::abs(glm::length((p - centre) * upright) - half.x + radius) - radius; };
  }
  if (name == "tab") {
    // A tab is a rounded box of twice the height. Only its upper half is visible.
    return [=](Vec2 p) {
      const float box = distanceToRoundedBox(p - centre - Vec2(0, half.y), {half.x, half.y * 2}, radius);
      // The larger of two distances keeps what lies in both shapes, here the box and everything
      // above the area's lower edge.
      return std::max(box, p.y - (centre.y + half.y));
    };
  }
  if (name == "bubble") {
    // The tip must overlap the box, or a rim would be drawn between them.
    const float tip = std::min(half.x, half.y) * 0.3f;
    const Vec2 size(tip * 1.6f, tip * 2);
    const Distance point =
        makePolygonDistance({{-1, -1}, {1, -1}, {0, 1}}, {centre.x, centre.y + half.y - size.y}, size, 1);
    return [=](Vec2 p) {
      // The smaller of two distances joins both shapes. With half 50x40, `tip` is 12: in an area
      // that starts at 0, the box ends at y = 56 and the triangle reaches from 32 to 80.
      return std::min(distanceToRoundedBox(p - centre + Vec2(0, tip), half - Vec2(0, tip), radius), point(p));
    };
  }
  if (name == "cloud") {
    return [=](Vec2 p) {
      const Vec2 q = (p - centre) / half;
      const float scale = std::min(half.x, half.y);
      const float base =
          distanceToRoundedBox(p - centre - Vec2(0, half.y * 0.4f), half * Vec2(0.95f, 0.5f), half.y * 0.5f);
      // Multiplying by `half` returns to pixels, so the two puffs stay round in a wide area.
      const float left = (glm::length((q - Vec2(-0.3f, -0.1f)) * half) - scale * 0.62f);
      const float right = (glm::length((q - Vec2(0.3f, -0.25f)) * half) - scale * 0.72f);
      return std::min({base, left, right});
    };
  }
  const auto found = polygons().find(name);
  if (found == polygons().end()) throw std::invalid_argument("there is no shape \"" + name + "\"");
  return makePolygonDistance(found->second, centre, half, radius);
}

}  // namespace

Shape makeShape(const std::string& name, Rect area, float cornerRadius) {
  return {area, makeDistanceFunction(name, area, cornerRadius)};
}

}  // namespace talvora::pipeline
