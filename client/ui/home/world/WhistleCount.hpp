#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows how many whistles the player has for recalling the piggies. Belongs on the button that does this.
class WhistleCount : public ScreenPart {
  void OnShown() override;
  void Refresh();

  Ref<Object> Badge;
  Ref<Text> Number;

  DESCRIBE(FIELDS(Badge, Number))
};

}  // namespace talvora
