#pragma once

#include <vector>

#include "client/ui/kit/CostSlot.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

class ItemRow;

// Shows the details of an item: a product's recipe, or a material's description and the piggy that gathers it.
class ItemSheet : public Component {
 public:
  // True if the player has the materials in the recipe. A factory may need more of them, depending on its piggy's
  // level.
  static bool HasMaterialsFor(const ItemRow& item);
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
  bool MovesDescription = true;  // moves the description up if no piggy gathers the item

  DESCRIBE(FIELDS(itemImageBack, itemImage, piggyImage, itemGradeText, itemNameText, itemCountText, itemInfoDescription,
                  InfoSection, ProductSection, Materials, manufactureButton, MovesDescription))
};

}  // namespace talvora
