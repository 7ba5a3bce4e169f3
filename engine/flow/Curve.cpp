/*
 * Computes values over time and positions along a path. A Curve without keys hands the time to
 * ease(), and one with keys interpolates between the two neighbouring keys. A CurvedPath measures
 * itself once in its constructor. parameter() later looks up that table to turn a share of the
 * length into a position on the spline, so that equal shares cover roughly equal distances.
 */
#include "engine/flow/Curve.hpp"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <numbers>

namespace talvora {
namespace {

constexpr float Pi = std::numbers::pi_v<float>;
constexpr int StepsPerPoint = 16;

// Only handles the "in" variant of each easing. ease() derives the "out" and "in-out" variants from it.
float easeIn(Ease family, float t) {
  switch (family) {
    case Ease::InSine:
      return 1 - std::cos(t * Pi / 2);
    case Ease::InQuad:
      return t * t;
    case Ease::InCubic:
      return t * t * t;
    case Ease::InExpo:
      // The power alone would give 2^-10 at the start, not 0.
      return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1));
    case Ease::InBack:
      return t * t * (2.70158f * t - 1.70158f);
    case Ease::InElastic:
      return t <= 0 ? 0 : t >= 1 ? 1 : -std::pow(2.0f, 10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * Pi / 3);
    default:
      return t;
  }
}

}  // namespace

float ease(Ease kind, float t) {
  t = std::clamp(t, 0.0f, 1.0f);
  if (kind == Ease::Linear) return t;
  // Relies on the order of the enum: Linear, then an in, out and in-out variant for each family. A
  // kind of 5 gives index 4, so the family is 4 / 3 * 3 + 1 = 4, and 4 % 3 = 1 selects "out".
  const int index = static_cast<int>(kind) - 1;
  const Ease family = static_cast<Ease>(index / 3 * 3 + 1);
  switch (index % 3) {
    case 0:
      return easeIn(family, t);
    case 1:
      return 1 - easeIn(family, 1 - t);
    default:
      // The second half mirrors the first. For InQuad's family, t = 0.75 gives 1 - 0.5 * 0.5 / 2 =
      // 0.875.
      return t < 0.5f ? easeIn(family, 2 * t) / 2 : 1 - easeIn(family, 2 - 2 * t) / 2;
  }
}

Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) {}

Curve Curve::piecewiseLinear(const std::vector<Vec2>& points) {
  std::vector<Key> keys;
  for (const Vec2 point : points) {
    Key key{point.x, point.y};
    // Both slopes equal that of the line between the points, which makes the cubic in at()
    // straight. Points that share a time get no slope, as the division would be by zero; they form
    // a jump.
    if (!keys.empty() && point.x > keys.back().time) {
      key.slopeIn = keys.back().slopeOut = (point.y - keys.back().value) / (point.x - keys.back().time);
    }
    keys.push_back(key);
  }
  return Curve(std::move(keys));
}

float Curve::at(float time) const {
  if (keys_.empty()) return ease(ease_, time);
  // Needs keys sorted by time. The search finds the first key after `time`, so at a jump the later
  // value counts, and `span` below can't be zero.
  const auto next =
      std::upper_bound(keys_.begin(), keys_.end(), time, [](float t, const Key& key) { return t < key.time; });
  if (next == keys_.begin()) return keys_.front().value;
  if (next == keys_.end()) return keys_.back().value;
  const Key& a = *(next - 1);
  const Key& b = *next;
  const float span = b.time - a.time;
  const float t = (time - a.time) / span;
  const float t2 = t * t, t3 = t2 * t;
  // Cubic Hermite interpolation. The slopes are per unit of time, but t runs from 0 to 1, hence
  // the factor `span`.
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.slopeOut + (3 * t2 - 2 * t3) * b.value +
         (t3 - t2) * span * b.slopeIn;
}

CurvedPath::CurvedPath(std::vector<Vec3> points) : points_(std::move(points)), distances_{0} {
  if (points_.empty()) points_.emplace_back(0);
  const int steps = static_cast<int>(points_.size() - 1) * StepsPerPoint;
  Vec3 last = points_.front();
  for (int i = 1; i <= steps; ++i) {
    const Vec3 here = evaluate(static_cast<float>(i) / StepsPerPoint);
    distances_.push_back(distances_.back() + glm::distance(last, here));
    last = here;
  }
}

Vec3 CurvedPath::evaluate(float t) const {
  const int last = static_cast<int>(points_.size()) - 1;
  // Stops at the last segment, so that the end of the path is reached with u = 1. With three
  // points, t = 2 gives i = 1.
  const int i = std::clamp(static_cast<int>(t), 0, std::max(last - 1, 0));
  const auto point = [&](int index) { return points_[std::clamp(index, 0, last)]; };
  const Vec3 a = point(i - 1), b = point(i), c = point(i + 1), d = point(i + 2);
  const float u = t - static_cast<float>(i);
  return 0.5f * (2.0f * b + (c - a) * u + (2.0f * a - 5.0f * b + 4.0f * c - d) * u * u +
                 (3.0f * b - a - 3.0f * c + d) * u * u * u);
}

float CurvedPath::parameter(float share) const {
  const float walked = std::clamp(share, 0.0f, 1.0f) * length();
  const auto next = std::lower_bound(distances_.begin(), distances_.end(), walked);
  if (next == distances_.begin()) return 0;
  const float before = *(next - 1);
  const float part = *next > before ? (walked - before) / (*next - before) : 0;
  // Entry n of the table belongs to parameter n / 16. If `next` is entry 9 and `part` is 0.5, the
  // result is 8.5 / 16 = 0.53125.
  return (static_cast<float>(next - distances_.begin() - 1) + part) / StepsPerPoint;
}

Vec3 CurvedPath::at(float share) const { return evaluate(parameter(share)); }

Vec3 CurvedPath::direction(float share) const {
  const float t = parameter(share);
  // Takes the difference between two points close to t. At the ends, one of them is t itself.
  const Vec3 way =
      evaluate(std::min(t + 0.01f, static_cast<float>(points_.size() - 1))) - evaluate(std::max(t - 0.01f, 0.0f));
  const float distance = glm::length(way);
  return distance > 0 ? way / distance : Forward;
}

}  // namespace talvora
