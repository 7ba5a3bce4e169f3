/*
 * Enters the group in its rectangle while it is enabled, and repaints when its opacity changes.
 * The controls below it update their appearance when the group starts or stops disabling them.
 */
#include "engine/ui/CanvasGroup.hpp"

#include "engine/ui/widgets/Selectable.hpp"

namespace talvora {

void CanvasGroup::Describe(TypeInfo<CanvasGroup>& type) {
  type.field("opacity", &CanvasGroup::opacity_)
      .field("blocksTouches", &CanvasGroup::blocksTouches_)
      .field("interactable", &CanvasGroup::interactable_);
}

void CanvasGroup::onEnabled() {
  rect().group = this;
  repaint();
  // A group that is interactable doesn't disable its controls, so they need no refresh when it
  // comes or goes.
  if (!interactable_) refreshControls();
}

void CanvasGroup::onDisabled() {
  rect().group = nullptr;
  repaint();
  if (!interactable_) refreshControls();
}

void CanvasGroup::setOpacity(float opacity) {
  if (opacity == opacity_) return;
  opacity_ = opacity;
  repaint();
}

void CanvasGroup::setInteractable(bool interactable) {
  if (interactable == interactable_) return;
  interactable_ = interactable;
  refreshControls();
}

void CanvasGroup::refreshControls() {
  for (Selectable* selectable : object().getAllInChildren<Selectable>()) selectable->updateAppearance();
}

REGISTER_COMPONENT(CanvasGroup);

}  // namespace talvora
