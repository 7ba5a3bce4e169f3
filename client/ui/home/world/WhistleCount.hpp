#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// How many whistles he has, at the corner of a button that uses them up.
class WhistleCount : public ScreenPart {
  void OnShown() override;
  void Refresh();

  Ref<Object> Badge;
  Ref<Text> Number;

  DESCRIBE(FIELDS(Badge, Number))
};

}  // namespace talvora
