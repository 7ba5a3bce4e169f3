// The help's list of what the factories make.
#pragma once

#include <vector>

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// One product, with the first of its materials.
class UIHelpItemElement : public Component {
 public:
  void Init(std::int32_t itemId, bool activeBG);
  static void SetItemBackImage(Image& image, ItemRow::Grade grade, ItemGroupKind groupId);

 private:
  Ref<Object> BGImageObject;
  Ref<Image> ItemBgImage;  // each slot has the children "Icon" and, for a material, "Count"
  std::vector<Ref<Image>> MaterialBGImage;
  Ref<Text> ItemNameText, DescriptionText;

  DESCRIBE(FIELDS(BGImageObject, ItemBgImage, MaterialBGImage, ItemNameText, DescriptionText))
};

// Lies beside the list that it fills.
class UIHelpItemElementController : public Component {
 public:
  void Init(ItemRow::Grade grade);  // from the top

  DESCRIBE()
};

}  // namespace talvora
