#pragma once

#include "engine/ui/TemplateCalls.hpp"
#include "engine/ui/widgets/Selectable.hpp"

namespace talvora {

class Button : public Selectable, public PointerClickHandler {
 public:
  // Emitted on each click, after the functions in the button's template have been called.
  Signal<> clicked;
  // Acts like a click by the player, but works even if the button is disabled.
  void click();

  void onPointerClick(PointerEvent& event) override;
  static void Describe(TypeInfo<Button>& type);

 private:
  TemplateCalls clickCalls_;
};

}  // namespace talvora
