/*
 * Keeps a number within a range and shows it through the anchors of a fill and a handle. Pointer
 * presses and drags become a share of the track, then a value, and pass through setValue() to
 * change(), which rounds, limits, stores, shows and announces it. showValue() goes the other way,
 * from the value to the anchors, and also runs when fields, parts or the range are set.
 */
#include "engine/ui/widgets/Slider.hpp"

#include <algorithm>
#include <cmath>

namespace talvora {

void Slider::Describe(TypeInfo<Slider>& type) {
  type.inherits<Selectable>()
      .field("fill", &Slider::fill_)
      .field("handle", &Slider::handle_)
      .field("changeCalls", &Slider::changeCalls_)
      .field("direction", &Slider::direction_)
      .field("minValue", &Slider::minValue_)
      .field("maxValue", &Slider::maxValue_)
      .field("wholeNumbers", &Slider::wholeNumbers_)
      .field("value", &Slider::value_);
}

void Slider::onEnabled() {
  Selectable::onEnabled();
  showValue();
}

// Only redraws: a value set as a field is neither limited nor announced here.
void Slider::onFieldSet() {
  Selectable::onFieldSet();
  showValue();
}

void Slider::setValue(float value) { change(value, true); }
void Slider::setValueSilently(float value) { change(value, false); }

void Slider::setRange(float min, float max, bool wholeNumbers) {
  minValue_ = min;
  maxValue_ = max;
  wholeNumbers_ = wholeNumbers;
  change(value_, true);
  // change() returns early if the value still fits, but its share may differ: 1 is the end of 0 to
  // 1 and the middle of 0 to 2.
  showValue();
}

void Slider::setParts(RectTransform* fill, RectTransform* handle) {
  fill_ = fill;
  handle_ = handle;
  showValue();
}

void Slider::change(float value, bool tell) {
  if (wholeNumbers_) value = std::round(value);
  // The inner max() keeps the upper limit from falling below the lower one, which std::clamp()
  // doesn't allow.
  value = std::clamp(value, minValue_, std::max(minValue_, maxValue_));
  if (value == value_) return;
  value_ = value;
  showValue();
  if (!tell) return;
  runCalls(object(), changeCalls_, value_);
  valueChanged(value_);
}

void Slider::showValue() {
  const float share = maxValue_ > minValue_ ? (value_ - minValue_) / (maxValue_ - minValue_) : 0;
  const bool backwards = direction_ == Direction::RightToLeft || direction_ == Direction::TopToBottom;
  const int axis = direction_ == Direction::LeftToRight || direction_ == Direction::RightToLeft ? 0 : 1;
  const float at = backwards ? 1 - share : share;
  // With a share of 0.25, the fill spans 0 to 0.25, or 0.75 to 1 if backwards.
  if (fill_) {
    Vec2 min{0}, max{1};
    (backwards ? min : max)[axis] = at;
    fill_->setAnchors(min, max);
  }
  if (handle_) {
    Vec2 min = handle_->anchorMin(), max = handle_->anchorMax();
    min[axis] = max[axis] = at;
    handle_->setAnchors(min, max);
  }
}

void Slider::moveToPointer(const PointerEvent& event) {
  if (!isInteractable()) return;
  const RectTransform* moving = handle_ ? handle_.get() : fill_.get();
  const RectTransform* area = moving ? moving->parentRect() : nullptr;
  if (!area) area = &rect();
  const int axis = direction_ == Direction::LeftToRight || direction_ == Direction::RightToLeft ? 0 : 1;
  const Rect track = area->rect();
  if (track.size[axis] <= 0) return;
  // On a track that starts at -100 and is 200 long, a pointer at 50 gives 0.75.
  float share = std::clamp((area->fromScreen(event.position)[axis] - track.min[axis]) / track.size[axis], 0.0f, 1.0f);
  if (direction_ == Direction::RightToLeft || direction_ == Direction::TopToBottom) share = 1 - share;
  setValue(lerp(minValue_, maxValue_, share));
}

void Slider::onPointerDown(PointerEvent& event) {
  Selectable::onPointerDown(event);
  moveToPointer(event);
}

void Slider::onDrag(PointerEvent& event) { moveToPointer(event); }

REGISTER_COMPONENT(Slider);

}  // namespace talvora
