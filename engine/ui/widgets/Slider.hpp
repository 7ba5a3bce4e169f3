#pragma once

#include "engine/ui/TemplateCalls.hpp"
#include "engine/ui/widgets/Selectable.hpp"

namespace talvora {

class Slider : public Selectable, public DragHandler {
 public:
  enum class Direction { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

  float value() const { return value_; }
  void setValue(float value);          // limited to the range; notifies the listeners if the value changes
  void setValueSilently(float value);  // doesn't notify the listeners
  Signal<float> valueChanged;

  void setRange(float min, float max, bool wholeNumbers = false);

  // Sets the widgets that show the value. The slider resizes `fill` and moves `handle` within their parents.
  void setParts(RectTransform* fill, RectTransform* handle);

  void onPointerDown(PointerEvent& event) override;
  void onDrag(PointerEvent& event) override;
  static void Describe(TypeInfo<Slider>& type);
  void onEnabled() override;
  void onFieldSet() override;

 private:
  void change(float value, bool tell);
  void showValue();
  void moveToPointer(const PointerEvent& event);

  Ref<RectTransform> fill_, handle_;
  TemplateCalls changeCalls_;
  Direction direction_ = Direction::LeftToRight;
  float minValue_ = 0, maxValue_ = 1, value_ = 0;
  bool wholeNumbers_ = false;
};

}  // namespace talvora
