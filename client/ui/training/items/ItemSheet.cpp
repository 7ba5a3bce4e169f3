/*
 * Fills a sheet from one item's row and the player's inventory. Show sets the picture, name, count
 * and grade, then turns on one of two sections, depending on whether the item can be manufactured:
 * ShowRecipe fills the cost slots and the button, ShowOrigin the description and the gatherer's
 * picture. The sheet doesn't keep the row, so Show has to run again after the inventory changes.
 */
#include "client/ui/training/items/ItemSheet.hpp"

#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/items/UIItemInfoButton.hpp"

namespace talvora {
namespace {

struct GradeLook {
  const char* Key;
  Vec3 Rgb;  // from 0 to 255
};

// Items without a recipe get the material look whatever their grade. Among products, a grade other
// than Normal or Rare falls through to the unique look.
GradeLook GradeStyleOf(const ItemRow& item) {
  using enum ItemRow::Grade;
  if (!item.IsManufacturePossible()) return {"REQUIRED_ITEM", {235, 223, 204}};
  if (item.GetGrade() == Normal) return {"CATEGORY_NORMAL", {166, 221, 49}};
  if (item.GetGrade() == Rare) return {"CATEGORY_RARE", {49, 203, 236}};
  return {"CATEGORY_UNIQUE", {173, 115, 252}};
}

}  // namespace

bool ItemSheet::HasMaterialsFor(const ItemRow& item) {
  for (std::int32_t i = 0; i < item.GetManufactureRequiredItemsCount(); ++i) {
    const std::int64_t held = Items().GetItemCount(item.GetManufactureRequiredItemId(i));
    if (held < item.GetManufactureRequiredItemQuantity(i)) return false;
  }
  return true;
}

void ItemSheet::Show(const ItemRow& item) {
  SetSprite(*itemImage, item.GetResourceName());
  itemNameText->setText(item.GetName());
  itemCountText->setText(std::to_string(Items().GetItemCount(item.GetId())));
  ShowGrade(item);
  ProductSection->setActive(item.IsManufacturePossible());
  InfoSection->setActive(!item.IsManufacturePossible());
  item.IsManufacturePossible() ? ShowRecipe(item) : ShowOrigin(item);
}

void ItemSheet::ShowGrade(const ItemRow& item) {
  const auto [key, rgb] = GradeStyleOf(item);
  // Scales to the range 0 to 1, so 166 becomes about 0.65.
  const Colour colour{rgb.x / 255, rgb.y / 255, rgb.z / 255};
  SetSprite(*itemImageBack, ItemFrameOf(item));
  itemGradeText->setText(TextOf(key));
  itemGradeText->setColour(colour);
  itemNameText->setColour(colour);
}

void ItemSheet::ShowRecipe(const ItemRow& item) {
  for (std::int32_t i = 0; i < std::ssize(Materials); ++i) {
    CostSlot& slot = *Materials[i];
    // Hidden before the length check, or slots beyond this recipe would keep materials of the item
    // shown before.
    slot.Hide();
    if (i >= item.GetManufactureRequiredItemsCount()) continue;
    const std::int32_t id = item.GetManufactureRequiredItemId(i);
    const std::int64_t needed = item.GetManufactureRequiredItemQuantity(i);
    ShowItemCost(slot, id, needed);
    slot.SetAmount(formatText(slot.IsInsufficient() ? "<color=#DF3905>{0}</color><color=#FFFFFF>/{1}</color>"
                                                    : "<color=#FFFFFF>{0}/{1}</color>",
                              Items().GetItemCount(id), needed));
  }
  // Checks the whole recipe, even materials for which there is no slot.
  manufactureButton->setInteractable(HasMaterialsFor(item), "materials are missing");
}

void ItemSheet::ShowOrigin(const ItemRow& item) {
  const auto gatherer = PiggyRows().GetPiggyByItemGroupId(item.GetGroupId());
  piggyImage->object().setActive(gatherer != nullptr);
  if (gatherer) SetSprite(*piggyImage, gatherer->AssetPath);
  itemInfoDescription->setText(TextOf(item.GetDescription()));
  // Without a gatherer's picture the text sits 39 units higher.
  if (MovesDescription) SetLocalPositionY(itemInfoDescription->object(), gatherer ? -222 : -183);
}

}  // namespace talvora
