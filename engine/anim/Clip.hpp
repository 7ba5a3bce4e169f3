#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

// Calls an operation on the animator's object each time the clip passes `time`.
struct AnimationEvent {
  float time = 0;  // in seconds
  std::string operation;
  std::string text;
};

struct CurveKey {
  float time = 0;
  Vec4 value{0};  // a single number is stored in x
};

// Animates a field of the animator's object or of one of its descendants.
struct ClipCurve {
  std::string path;   // path of the descendant; empty for the object itself
  std::string field;  // "position", "rotation" (degrees), "scale", "active", or "Component.field"
  std::vector<CurveKey> keys;
  bool smooth = true;  // eases between keys; if false, interpolates linearly
  float period = 0;    // seconds after which the keys repeat; 0 if they don't

  Vec4 sample(float time) const;
};

struct Clip {
  std::string name;
  float length = 1;  // in seconds
  bool loop = false;
  std::vector<AnimationEvent> events;
  std::vector<ClipCurve> curves;

  static constexpr float frameRate = 30;  // frames per second; the event editor uses whole frames
};

using ClipPtr = std::shared_ptr<const Clip>;

}  // namespace talvora
