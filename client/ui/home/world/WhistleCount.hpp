#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows the number of the player's whistles on a button that uses them.
class WhistleCount : public ScreenPart {
  void OnShown() override;
  void Refresh();

  Ref<Object> Badge;
  Ref<Text> Number;

  DESCRIBE(FIELDS(Badge, Number))
};

}  // namespace talvora
