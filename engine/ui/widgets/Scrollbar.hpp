#pragma once

#include "engine/ui/widgets/Selectable.hpp"

namespace talvora {

// Shows the position of a ScrollRect, and scrolls it when dragged.
class Scrollbar : public Selectable, public DragHandler {
 public:
  float value() const { return value_; }  // 0 is the left or lower end, 1 the other end
  void setValue(float value);
  void set(float value, float share);  // `share` is the visible part of the content
  Signal<float> valueChanged;

  void setVertical(bool vertical);

  void onPointerDown(PointerEvent& event) override;
  void onDrag(PointerEvent& event) override;
  static void Describe(TypeInfo<Scrollbar>& type);
  void onEnabled() override;
  void onFieldSet() override;

 private:
  void showValue();
  float trackPositionAt(const PointerEvent& event) const;

  Ref<RectTransform> handle_;
  float value_ = 0, size_ = 0.2f, grabbed_ = 0;
  bool vertical_ = true;
};

}  // namespace talvora
