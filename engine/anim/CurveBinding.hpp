#pragma once

#include "engine/anim/Clip.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class FieldData;

// Connects a clip's curve to the field that it animates.
class CurveBinding {
 public:
  // If the child or field doesn't exist, logs a warning, and apply() does nothing. Keeps the clip alive, because tools
  // may replace it in the controller.
  CurveBinding(Object& root, int state, ClipPtr clip, const ClipCurve& curve);

  int state() const { return state_; }
  // Sets the field to its value at `time`. If `weight` is below 1, blends the new value with the current one.
  void apply(float time, float weight);

 private:
  enum class Target { None, Position, Rotation, Scale, Active, Field };

  Vec4 read() const;
  void write(Vec4 value) const;

  int state_;
  std::shared_ptr<const ClipCurve> curve_;
  Target target_ = Target::None;
  Ref<Object> object_;
  Ref<Component> component_;
  const FieldData* field_ = nullptr;
};

}  // namespace talvora
