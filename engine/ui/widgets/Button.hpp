#pragma once

#include "engine/ui/TemplateCalls.hpp"
#include "engine/ui/widgets/Selectable.hpp"

namespace talvora {

class Button : public Selectable, public PointerClickHandler {
 public:
  // Emitted after the calls that the template defines.
  Signal<> clicked;
  // Runs the template's calls, then the listeners, even if the button is disabled.
  void click();

  void onPointerClick(PointerEvent& event) override;
  static void Describe(TypeInfo<Button>& type);

 private:
  TemplateCalls clickCalls_;
};

}  // namespace talvora
