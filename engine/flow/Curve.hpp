#pragma once

#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

enum class Ease {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InExpo,
  OutExpo,
  InOutExpo,
  InBack,
  OutBack,
  InOutBack,
  InElastic,
  OutElastic,
  InOutElastic,
};

float ease(Ease kind, float t);

// A value that changes over time: an easing from 0 to 1, or a smooth curve through keys. The curve can overshoot the
// keys.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    float slopeIn = 0, slopeOut = 0;
  };

  Curve(Ease kind = Ease::Linear) : ease_(kind) {}
  explicit Curve(std::vector<Key> keys);  // sorted by time
  // Returns a curve with straight lines between the points.
  static Curve piecewiseLinear(const std::vector<Vec2>& points);

  // The value is constant before the first key and after the last one.
  float at(float time) const;
  float length() const { return keys_.empty() ? 1 : keys_.back().time; }

 private:
  Ease ease_ = Ease::Linear;
  std::vector<Key> keys_;
};

// A smooth path through points (Catmull-Rom), for movement at constant speed.
class CurvedPath {
 public:
  explicit CurvedPath(std::vector<Vec3> points);
  float length() const { return distances_.back(); }
  Vec3 at(float share) const;  // share of the length, from 0 to 1
  Vec3 direction(float share) const;

 private:
  Vec3 evaluate(float t) const;  // t = 1.5 is halfway between points_[1] and points_[2]
  float parameter(float share) const;

  std::vector<Vec3> points_;
  std::vector<float> distances_;  // length of the path from its start to each sample
};

}  // namespace talvora
