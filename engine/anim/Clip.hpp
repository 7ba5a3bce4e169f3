#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

// Calls an operation of the components on the animator's object, each time that the clip passes `time`.
struct AnimationEvent {
  float time = 0;  // seconds from the clip's start
  std::string operation;
  std::string text;
};

struct CurveKey {
  float time = 0;
  Vec4 value{0};  // numbers use x, vectors their first components
};

// Moves one field of a child object while the clip plays.
struct ClipCurve {
  std::string path;   // of the child below the animator's object; empty for the object itself
  std::string field;  // "position", "rotation" (degrees), "scale", "active", or "Component.field"
  std::vector<CurveKey> keys;
  bool smooth = true;  // eases from key to key; otherwise in straight lines
  float period = 0;    // seconds after which the keys begin again; 0 for never

  Vec4 sample(float time) const;
};

struct Clip {
  std::string name;
  float length = 1;  // seconds
  bool loop = false;
  std::vector<AnimationEvent> events;
  std::vector<ClipCurve> curves;

  static constexpr float frameRate = 30;  // of the grid on which tools place events
};

using ClipPtr = std::shared_ptr<const Clip>;

}  // namespace talvora
