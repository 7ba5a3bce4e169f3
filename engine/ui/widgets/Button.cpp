/*
 * Turns a pointer click into click() if the button is interactable. click() itself skips that
 * check and runs the template's calls before the listeners.
 */
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

void Button::Describe(TypeInfo<Button>& type) {
  type.inherits<Selectable>().field("clickCalls", &Button::clickCalls_).operation("click", &Button::click);
}

void Button::click() {
  runCalls(object(), clickCalls_);
  clicked();
}

void Button::onPointerClick(PointerEvent&) {
  if (!isInteractable()) return logDisabled();
  click();
}

REGISTER_COMPONENT(Button);

}  // namespace talvora
