#pragma once

#include <vector>

#include "client/ui/kit/CostSlot.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

class ItemRow;

// One item in detail: its recipe, or else who gathers it and what it is.
class ItemSheet : public Component {
 public:
  // The plain recipe, whatever the factory's piggy would make of it.
  static bool HoldsRecipeOf(const ItemRow& item);
  void Show(const ItemRow& item);

 private:
  void ShowGrade(const ItemRow& item);
  void ShowRecipe(const ItemRow& item);
  void ShowOrigin(const ItemRow& item);

  Ref<Image> itemImageBack, itemImage, piggyImage;
  Ref<Text> itemGradeText, itemNameText, itemCountText, itemInfoDescription;
  Ref<Object> InfoSection, ProductSection;
  std::vector<Ref<CostSlot>> Materials;
  Ref<Button> manufactureButton;
  bool MovesDescription = true;  // up, into the place of a piggy that isn't there

  DESCRIBE(FIELDS(itemImageBack, itemImage, piggyImage, itemGradeText, itemNameText, itemCountText, itemInfoDescription,
                  InfoSection, ProductSection, Materials, manufactureButton, MovesDescription))
};

}  // namespace talvora
