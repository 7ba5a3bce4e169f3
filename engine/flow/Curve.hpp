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

// A value over time: an easing from 0 to 1, or a smooth line through keys. It may overshoot.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    float slopeIn = 0, slopeOut = 0;
  };

  Curve(Ease kind = Ease::Linear) : ease_(kind) {}
  explicit Curve(std::vector<Key> keys);  // by ascending time
  // Straight lines between points.
  static Curve lines(const std::vector<Vec2>& points);

  // Before the first key and after the last one it holds their value.
  float at(float time) const;
  float length() const { return keys_.empty() ? 1 : keys_.back().time; }

 private:
  Ease ease_ = Ease::Linear;
  std::vector<Key> keys_;
};

// A smooth way through points (Catmull-Rom), walked at an even speed.
class CurvedPath {
 public:
  explicit CurvedPath(std::vector<Vec3> points);
  float length() const { return distances_.back(); }
  Vec3 at(float share) const;  // from 0 to 1 of the length
  Vec3 direction(float share) const;

 private:
  Vec3 onCurve(float t) const;  // t counts points
  float parameter(float share) const;

  std::vector<Vec3> points_;
  std::vector<float> distances_;  // walked after each small step of t
};

}  // namespace talvora
