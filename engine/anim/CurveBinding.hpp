#pragma once

#include "engine/anim/Clip.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class FieldData;

// One curve of a playing clip, tied to what it moves below an animator's object.
class CurveBinding {
 public:
  // A missing child or field is logged; the binding then does nothing.
  // It keeps the curve's clip, which a tool may have exchanged since.
  CurveBinding(Object& root, int state, ClipPtr clip, const ClipCurve& curve);

  int state() const { return state_; }
  // A weight below 1 moves only that share of the way from the present value.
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
