/*
 * Ties a component to its object's rectangle and passes changes on; before it is attached, changes
 * request nothing.
 */
#include "engine/ui/UiComponent.hpp"

#include "engine/ui/UiSystem.hpp"

namespace talvora {

void UiComponent::onAttached() { rect_ = &object().getOrAdd<RectTransform>(); }

void UiComponent::markChanged() {
  if (!rect_) return;
  ui().repaint();
  ui().requestLayout(*rect_);
}

void UiComponent::repaint() {
  if (rect_) ui().repaint();
}

}  // namespace talvora
