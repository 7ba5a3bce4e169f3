#pragma once

#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// What the loaded player has, in words. It stands where the first map will be.
class UIPlayerOverview : public Component {
 public:
  Ref<Text> TextName, TextLevel, TextGem, TextGold;
  Ref<Text> TextBuildings, TextCarts, TextPiggies, TextBirds;

  void onEnabled() override;
  static void Describe(TypeInfo<UIPlayerOverview>& type);
};

}  // namespace talvora
