/*
 * Keeps the pressed and enabled state of a control and shows it as a tint. The pointer handlers
 * and setters change the state and then call updateAppearance(), which picks the colour: disabled
 * takes precedence over pressed, and pressed over normal.
 */
#include "engine/ui/widgets/Selectable.hpp"

#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/Refusal.hpp"
#include "engine/ui/UiSystem.hpp"

namespace talvora {

void Selectable::Describe(TypeInfo<Selectable>& type) {
  type.field("interactable", &Selectable::interactable_)
      .field("graphic", &Selectable::graphic_)
      .field("normalColour", &Selectable::normalColour_)
      .field("pressedColour", &Selectable::pressedColour_)
      .field("disabledColour", &Selectable::disabledColour_);
}

void Selectable::onEnabled() { updateAppearance(); }

void Selectable::onDisabled() {
  pressed_ = false;
  updateAppearance();
}

void Selectable::onFieldSet() { updateAppearance(); }

void Selectable::setInteractable(bool interactable, std::string reason) {
  interactable_ = interactable;
  reason_ = std::move(reason);
  updateAppearance();
}

void Selectable::logDisabled() const {
  // If the control's own flag is still set, the stored reason doesn't explain why it is blocked,
  // so it is left out.
  Refusal::log(object(), "it is disabled" + (interactable_ || reason_.empty() ? "" : ": " + reason_));
}

bool Selectable::isInteractable() const {
  if (!interactable_) return false;
  // Starts with the control's own object, so a CanvasGroup there counts too. One group that isn't
  // interactable is enough to block everything below it.
  for (const Object* above = &object(); above; above = above->parent()) {
    const RectTransform* rect = rectOf(*above);
    if (rect && rect->group && !rect->group->interactable()) return false;
  }
  return true;
}

void Selectable::setGraphic(Graphic* graphic) {
  graphic_ = graphic;
  updateAppearance();
}

void Selectable::updateAppearance() {
  Graphic* shown = graphic_ ? graphic_.get() : object().get<Graphic>();
  if (shown) shown->setTint(!isInteractable() ? disabledColour_ : pressed_ ? pressedColour_ : normalColour_);
}

void Selectable::onPointerDown(PointerEvent&) {
  // A disabled control never counts as pressed.
  pressed_ = isInteractable();
  updateAppearance();
}

void Selectable::onPointerUp(PointerEvent&) {
  pressed_ = false;
  updateAppearance();
}

// Shows the control as pressed again if the finger returns to it.
void Selectable::onPointerEnter(PointerEvent& event) {
  // Reacts only if the press began on this object. Once the pointer is dragging, the control stays
  // released.
  if (event.pressed.get() != &object() || event.isDragging) return;
  pressed_ = isInteractable();
  updateAppearance();
}

void Selectable::onPointerExit(PointerEvent&) {
  pressed_ = false;
  updateAppearance();
}

}  // namespace talvora
