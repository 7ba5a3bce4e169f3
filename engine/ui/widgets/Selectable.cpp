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

void Selectable::onEnabled() { refreshLook(); }

void Selectable::onDisabled() {
  pressed_ = false;
  refreshLook();
}

void Selectable::onFieldSet() { refreshLook(); }

void Selectable::setInteractable(bool interactable, std::string reason) {
  interactable_ = interactable;
  reason_ = std::move(reason);
  refreshLook();
}

void Selectable::logDisabled() const {
  Refusal::log(object(), "it is disabled" + (interactable_ || reason_.empty() ? "" : ": " + reason_));
}

bool Selectable::isInteractable() const {
  if (!interactable_) return false;
  for (const Object* above = &object(); above; above = above->parent()) {
    const RectTransform* rect = rectOf(*above);
    if (rect && rect->group && !rect->group->interactable()) return false;
  }
  return true;
}

void Selectable::setGraphic(Graphic* graphic) {
  graphic_ = graphic;
  refreshLook();
}

void Selectable::refreshLook() {
  Graphic* shown = graphic_ ? graphic_.get() : object().get<Graphic>();
  if (shown) shown->setTint(!isInteractable() ? disabledColour_ : pressed_ ? pressedColour_ : normalColour_);
}

void Selectable::onPointerDown(PointerEvent&) {
  pressed_ = isInteractable();
  refreshLook();
}

void Selectable::onPointerUp(PointerEvent&) {
  pressed_ = false;
  refreshLook();
}

// Shows the control as pressed again if the finger returns to it.
void Selectable::onPointerEnter(PointerEvent& event) {
  if (event.pressed.get() != &object() || event.isDragging) return;
  pressed_ = isInteractable();
  refreshLook();
}

void Selectable::onPointerExit(PointerEvent&) {
  pressed_ = false;
  refreshLook();
}

}  // namespace talvora
