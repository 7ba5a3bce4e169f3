// The list of products in the help screen.
#pragma once

#include <vector>

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows a product, and as many of its materials as there is room for.
class UIHelpItemElement : public Component {
 public:
  void Init(std::int32_t itemId, bool activeBG);
  static void SetItemBackImage(Image& image, ItemRow::Grade grade, ItemGroupKind groupId);

 private:
  Ref<Object> BGImageObject;
  Ref<Image> ItemBgImage;  // has a child "Icon"; the images of materials also have a child "Count"
  std::vector<Ref<Image>> MaterialBGImage;
  Ref<Text> ItemNameText, DescriptionText;

  DESCRIBE(FIELDS(BGImageObject, ItemBgImage, MaterialBGImage, ItemNameText, DescriptionText))
};

// Fills the help screen's list with all products of one grade.
class UIHelpItemElementController : public Component {
 public:
  void Init(ItemRow::Grade grade);  // scrolls to the top

  DESCRIBE()
};

}  // namespace talvora
