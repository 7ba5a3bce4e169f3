#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// What the loaded player has, in words. It stands where the first map will be.
class UIPlayerOverview : public Screen<UIPlayerOverview> {
 public:
  Ref<Text> TextName, TextLevel, TextGem, TextGold;
  Ref<Text> TextBuildings, TextCarts, TextPiggies, TextBirds;

  void OnShown() override;

  DESCRIBE(FIELDS(TextName, TextLevel, TextGem, TextGold, TextBuildings, TextCarts, TextPiggies, TextBirds))
};

}  // namespace talvora
