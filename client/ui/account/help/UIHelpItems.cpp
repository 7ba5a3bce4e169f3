/*
 * Lists the products of one grade with the materials needed to make them. The controller fetches
 * the item IDs and gives each visible row to a UIHelpItemElement, which looks up the item and
 * fills its texts and slots. The product and its materials share ShowInSlot, so their frames and
 * icons follow the same rules.
 */
#include "client/ui/account/help/UIHelpItems.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/ui/framework/core/UIExtension.hpp"

namespace talvora {
namespace {

// The slot must have a child "Icon" with an Image, because neither is tested before use.
void ShowInSlot(Image& slot, const ItemRow& item) {
  UIHelpItemElement::SetItemBackImage(slot, item.GetGrade(), item.GetGroupId());
  ImageExtension::ChangeSprite(*slot.object().child("Icon")->get<Image>(), item.GetResourceName(), false);
}

}  // namespace

void UIHelpItemElement::Init(std::int32_t itemId, bool activeBG) {
  const auto item = ItemRows().GetItem(itemId);
  if (!item) return object().setActive(false);
  BGImageObject->setActive(activeBG);
  ShowInSlot(*ItemBgImage, *item);
  ItemNameText->setText(item->GetName());
  DescriptionText->setText(TextOf(item->GetDescription()));
  // Goes through all slots of the view rather than the materials, so that unneeded slots are
  // hidden. With 4 slots and 2 materials, slots 0 and 1 are filled and the others disappear.
  // Materials beyond the last slot aren't shown.
  for (std::int32_t index = 0; index < std::ssize(MaterialBGImage); ++index) {
    Image& slot = *MaterialBGImage[static_cast<std::size_t>(index)];
    const bool isNeeded = index < item->GetManufactureRequiredItemsCount();
    // The ID is requested only for an index below the number of materials. A material that isn't
    // in the item table gives null as well, and its slot is hidden in the same way.
    const auto material = isNeeded ? ItemRows().GetItem(item->GetManufactureRequiredItemId(index)) : nullptr;
    slot.object().setActive(material != nullptr);
    if (!material) continue;
    ShowInSlot(slot, *material);
    UIExtension::SetText(*slot.object().child("Count"),
                         std::to_string(item->GetManufactureRequiredItemQuantity(index)));
  }
}

void UIHelpItemElement::SetItemBackImage(Image& image, ItemRow::Grade grade, ItemGroupKind groupId) {
  using Grade = ItemRow::Grade;
  // The group is tested before the grade, so a material has the brown frame even if its grade is
  // Rare. Only other items are coloured by grade.
  const char* frame = ItemTables::ItemGroup::TestMaterialId(groupId) ? "Common_ItemSlot_Brown_D"
                      : grade == Grade::Unique                       ? "Common_ItemSlot_Purple_D"
                      : grade == Grade::Rare                         ? "Common_ItemSlot_Blue_D"
                      : grade == Grade::Normal                       ? "Common_ItemSlot_Green_D"
                                                                     : "";
  ImageExtension::ChangeSprite(image, frame, false);
}

void UIHelpItemElementController::Init(ItemRow::Grade grade) {
  const auto ids = ItemRows().GetManufactureItemIdList(grade);
  InfiniteScroll& list = *object().get<InfiniteScroll>();
  list.Init();
  // The callback can run after Init has returned, so it holds its own copy of the IDs. It doesn't
  // use the controller and therefore needs no owner. Rows 0, 2, 4 and so on have a background,
  // which gives the list alternating stripes.
  list.SetItems(ids.size(), {NoOwner, [ids](int row, Object& view) {
                               view.get<UIHelpItemElement>()->Init(ids[static_cast<std::size_t>(row)], row % 2 == 0);
                             }});
}

}  // namespace talvora
