/*
 * Maps a value from 0 to 1 to the place of a handle on a track, and pointer positions back to a
 * value. The handle covers the share `size_` of the track, so its start moves within the remaining
 * 1 - size_. Changes by the pointer go through setValue(), which notifies the listeners, whereas
 * set() updates the bar silently.
 */
#include "engine/ui/widgets/Scrollbar.hpp"

#include <algorithm>

namespace talvora {

void Scrollbar::Describe(TypeInfo<Scrollbar>& type) {
  type.inherits<Selectable>()
      .field("handle", &Scrollbar::handle_)
      .field("value", &Scrollbar::value_)
      .field("size", &Scrollbar::size_)
      .field("vertical", &Scrollbar::vertical_);
}

void Scrollbar::onEnabled() {
  Selectable::onEnabled();
  showValue();
}

void Scrollbar::onFieldSet() {
  Selectable::onFieldSet();
  showValue();
}

void Scrollbar::setVertical(bool vertical) {
  vertical_ = vertical;
  showValue();
}

void Scrollbar::set(float value, float share) {
  value_ = std::clamp(value, 0.0f, 1.0f);
  // The minimum keeps the handle large enough to grab when the content is very long.
  size_ = std::clamp(share, 0.05f, 1.0f);
  showValue();
}

void Scrollbar::setValue(float value) {
  value = std::clamp(value, 0.0f, 1.0f);
  if (value == value_) return;
  value_ = value;
  showValue();
  valueChanged(value_);
}

void Scrollbar::showValue() {
  if (!handle_) return;
  Vec2 min{0}, max{1};
  const int axis = vertical_ ? 1 : 0;
  min[axis] = value_ * (1 - size_);
  max[axis] = min[axis] + size_;
  handle_->setAnchors(min, max);
}

float Scrollbar::trackPositionAt(const PointerEvent& event) const {
  const int axis = vertical_ ? 1 : 0;
  const Rect track = rect().rect();
  return track.size[axis] <= 0 ? 0 : (rect().fromScreen(event.position)[axis] - track.min[axis]) / track.size[axis];
}

void Scrollbar::onPointerDown(PointerEvent& event) {
  Selectable::onPointerDown(event);
  const float start = value_ * (1 - size_), at = trackPositionAt(event);
  const bool onHandle = at >= start && at <= start + size_;
  // Remembers where the handle was grabbed, so it doesn't jump. A press beside it centres the
  // handle on the pointer.
  grabbed_ = onHandle ? at - start : size_ / 2;
  if (!onHandle) onDrag(event);
}

void Scrollbar::onDrag(PointerEvent& event) {
  // With size 0.2 and value 0.5, the handle starts at 0.4. Grabbed at 0.45 and dragged to 0.65, it
  // gives (0.65 - 0.05) / 0.8 = 0.75. A handle that fills the track can't move, and would divide
  // by zero.
  if (isInteractable() && size_ < 1) setValue((trackPositionAt(event) - grabbed_) / (1 - size_));
}

REGISTER_COMPONENT(Scrollbar);

}  // namespace talvora
