/*
 * Fills a price slot for an item, a piggy or a currency. Each of the three functions compares what
 * the player holds with what is needed and passes the result to Show, which stores it for
 * IsInsufficient and sets the frame, picture, text and dimming. The tooltip is set afterwards,
 * separately. An unknown id ends in Hide.
 */
#include "client/ui/kit/CostSlot.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

constexpr const char* PlainFrame = "Common_ItemSlot_Brown";

}  // namespace

std::string ItemFrameOf(const ItemRow& item) {
  using Grade = ItemRow::Grade;
  // Tested before the grade, so a rare item that can't be made is still brown. Any grade other
  // than Normal and Rare ends up purple.
  if (!item.IsManufacturePossible()) return PlainFrame;
  if (item.GetGrade() == Grade::Normal) return "Common_ItemSlot_Green";
  return item.GetGrade() == Grade::Rare ? "Common_ItemSlot_Blue" : "Common_ItemSlot_Purple";
}

std::string FormatOwnedOfNeeded(std::int64_t held, std::int64_t needed) {
  // Holding exactly enough isn't short: 3 of 5 gives a red 3, but 5 of 5 stays plain.
  return formatText(held < needed ? "<color=#DF3905>{0}</color>/{1}" : "{0}/{1}", held, needed);
}

void CostSlot::ShowItem(std::int32_t itemId, std::int64_t needed) {
  const auto item = ItemRows().GetItem(itemId);
  if (!item) return Hide();
  const std::int64_t held = Items().GetItemCount(itemId);
  Show(ItemFrameOf(*item), item->GetResourceName(), FormatOwnedOfNeeded(held, needed), held < needed);
  ToolTip->InitAsItem(itemId, 0, BesideFinger, 0);
}

void CostSlot::ShowPiggy(std::int32_t piggyId, std::int64_t needed) {
  const auto piggy = PiggyRows().GetPiggy(piggyId);
  if (!piggy) return Hide();
  const std::int64_t held = Piggies().GetPiggyCount(piggyId);
  Show(PlainFrame, ExpandMethods::GetSpriteName(RewardType::Piggy, piggyId), FormatOwnedOfNeeded(held, needed),
       held < needed);
  ToolTip->Init(piggy->Name(), LocalisedText(piggy->TextPopUp), 0, BesideFinger, 0);
}

void CostSlot::ShowGoods(Currency currency, std::int64_t price, std::string toolTip) {
  const std::int64_t held = Self().GetGoods(currency);
  // The text is the price alone, so only the dimming and IsInsufficient tell that the player holds
  // too little.
  Show(PlainFrame, ExpandMethods::GetSpriteName(currency), ExpandMethods::ToMoneyString(price), held < price);
  ToolTip->Init(toolTip.empty() ? ExpandMethods::ConvertString(currency) : std::move(toolTip), BesideFinger, 0);
}

void CostSlot::Hide() {
  // Without this reset, a hidden slot would keep reporting the shortage of the price it showed
  // last.
  isInsufficient_ = false;
  object().setActive(false);
}

void CostSlot::SetIcon(const std::string& sprite) { ImageExtension::ChangeSprite(*ImageIcon, sprite, false); }

void CostSlot::Show(const std::string& frame, const std::string& icon, const std::string& amount, bool isShort) {
  isInsufficient_ = isShort;
  object().setActive(true);
  ImageExtension::ChangeSprite(*ImageFrame, frame, false);
  SetIcon(icon);
  TextAmount->setText(amount);
  Dim->setActive(isShort);
}

}  // namespace talvora
