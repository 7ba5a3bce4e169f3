#pragma once

#include <type_traits>

#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Base of the components that need a rectangle. It is added where the object has none.
class UiComponent : public Component {
 public:
  RectTransform& rect() const { return *rect_; }
  UiSystem& ui() const { return rect_->ui(); }

  void onAttached() override;
  void onFieldSet() override { changed(); }

 protected:
  // Draws the UI anew, and runs the layouts around this object.
  void changed();
  void repaint();
  // Sets a field that layouts and drawing depend on.
  template <class T>
  void set(T& field, const std::type_identity_t<T>& value) {
    if (field == value) return;
    field = value;
    changed();
  }

 private:
  RectTransform* rect_ = nullptr;
};

}  // namespace talvora
