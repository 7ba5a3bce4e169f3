/*
 * Binds a clip's curve to a property of an object or a field of a component, and writes the
 * curve's values there. The constructor resolves the names once, so that apply() needs no search.
 * All values pass through a Vec4, which lets one blend serve every type; read() and write()
 * convert from and to the real one.
 */
#include "engine/anim/CurveBinding.hpp"

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

Vec4 toVector(const Value& value) {
  if (const auto* vector = std::get_if<Vec2>(&value.data)) return Vec4(*vector, 0, 0);
  if (const auto* vector = std::get_if<Vec3>(&value.data)) return Vec4(*vector, 0);
  if (const auto* vector = std::get_if<Vec4>(&value.data)) return *vector;
  if (const auto* colour = std::get_if<Colour>(&value.data)) return {colour->r, colour->g, colour->b, colour->a};
  // Other values are read as a number and use only x, as in a curve's keys.
  return Vec4(static_cast<float>(value.asNumber()), 0, 0, 0);
}

Value toValue(const std::type_info& type, Vec4 v) {
  if (type == typeid(Vec2)) return Vec2(v);
  if (type == typeid(Vec3)) return Vec3(v);
  if (type == typeid(Vec4)) return v;
  if (type == typeid(Colour)) return Colour{v.x, v.y, v.z, v.w};
  // Blending can give fractions, so a bool is true from 0.5 upwards.
  if (type == typeid(bool)) return v.x >= 0.5f;
  return v.x;
}

}  // namespace

// `curve` must be an element of the clip's own list: curve_ points to it but shares ownership of
// the whole clip.
CurveBinding::CurveBinding(Object& root, int state, ClipPtr clip, const ClipCurve& curve)
    : state_(state), curve_(std::move(clip), &curve), object_(curve.path.empty() ? &root : root.child(curve.path)) {
  if (!object_) {
    Log::warning("an animation of \"", root.name, "\" moves \"", curve.path, "\", which doesn't exist");
    return;
  }
  const std::string& field = curve.field;
  if (field == "position") target_ = Target::Position;
  if (field == "rotation") target_ = Target::Rotation;
  if (field == "scale") target_ = Target::Scale;
  if (field == "active") target_ = Target::Active;
  if (target_ != Target::None) return;

  const std::size_t dot = field.find('.');
  for (const auto& component : object_->components()) {
    if (dot == std::string::npos || component->type().name != field.substr(0, dot)) continue;
    field_ = component->type().field(field.substr(dot + 1));
    // Goes on searching, as another component of the same type name may follow.
    if (!field_ || !field_->isAccessible()) continue;
    component_ = component.get();
    target_ = Target::Field;
    return;
  }
  Log::warning("an animation of \"", root.name, "\" moves ", field, " of \"", object_->name, "\", which doesn't exist");
}

void CurveBinding::apply(float time, float weight) {
  // read() and write() use these pointers without testing them.
  if (target_ == Target::None || !object_ || (target_ == Target::Field && !component_)) return;
  const Vec4 value = curve_->sample(time);
  // With a current value of 2, a curve value of 6 and weight 0.25, writes 3. Full weight ignores
  // the current value.
  write(weight < 1 ? lerp(read(), value, weight) : value);
}

Vec4 CurveBinding::read() const {
  switch (target_) {
    case Target::Position:
      return Vec4(object_->localPosition(), 0);
    case Target::Rotation:
      // Converted to angles, so that the blend works in the same terms as the curve's keys.
      return Vec4(toEuler(object_->localRotation()), 0);
    case Target::Scale:
      return Vec4(object_->localScale(), 0);
    case Target::Active:
      return Vec4(object_->isActiveSelf() ? 1.0f : 0.0f);
    default:
      return toVector(field_->get(*component_));
  }
}

void CurveBinding::write(Vec4 value) const {
  switch (target_) {
    case Target::Position:
      return object_->setLocalPosition(Vec3(value));
    case Target::Rotation:
      return object_->setLocalRotation(fromEuler(Vec3(value)));
    case Target::Scale:
      return object_->setLocalScale(Vec3(value));
    case Target::Active:
      // Calls setActive() only on a change. When blending from active towards 0, weight 0.4 gives
      // 0.6 and changes nothing; the object switches off once the weight exceeds 0.5.
      if (const bool active = value.x >= 0.5f; active != object_->isActiveSelf()) object_->setActive(active);
      return;
    default:
      field_->set(*component_, toValue(*field_->type, value));
  }
}

}  // namespace talvora
