#pragma once

#include <type_traits>

#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Base class of UI components. Adds a RectTransform if the object has none.
class UiComponent : public Component {
 public:
  RectTransform& rect() const { return *rect_; }
  UiSystem& ui() const { return rect_->ui(); }

  void onAttached() override;
  void onFieldSet() override { markChanged(); }

 protected:
  // Requests a new layout and redraws the UI.
  void markChanged();
  void repaint();
  // Sets a field. If its value changes, requests a new layout and redraws the UI.
  template <class T>
  void set(T& field, const std::type_identity_t<T>& value) {
    if (field == value) return;
    field = value;
    markChanged();
  }

 private:
  RectTransform* rect_ = nullptr;
};

}  // namespace talvora
