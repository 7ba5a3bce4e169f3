/*
 * Lists the bonus rewards of a shop item, with icons adapted to their type. Init fills the list
 * first and then adjusts each slot, because filling writes the regular picture and count that
 * ShowBonusIcon may replace.
 */
#include "client/ui/commerce/shop/popups/UIShopBonusPopup.hpp"

#include "client/masterdata/tables/MarketTables.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
namespace {

// Adjusts the icon's size. A random reward gets a placeholder, because its content isn't known yet.
void ShowBonusIcon(ShopRewardSlot& slot, RewardType type) {
  const bool isLarge = type == RewardType::Unit || type == RewardType::Piggy || type == RewardType::Deco;
  slot.ImageIcon->rect().setSizeDelta(Vec2(isLarge ? 120 : 74));
  const char* standIn = type == RewardType::RandomBoxDropTable ? "RandomBoxBonusIcon"
                        : type == RewardType::PiggyDropTable   ? "RandomPiggyBonusIcon"
                        : type == RewardType::RandomGold       ? "Common_Gold_90"
                                                               : "";
  SetSprite(*slot.ImageIcon, standIn);
  if (type == RewardType::RandomGold) slot.TextCount->setText("Random");
}

}  // namespace

void UIShopBonusPopup::Init(std::int32_t itemId) {
  const auto item = MarketRows().GetShopItem(itemId);
  // An unknown item gives an empty list, and the popup stays open.
  const Rewards bonus = item ? item->BonusRewardItems : Rewards();
  const auto& slots = List->SetData(bonus);
  // SetData returns one slot per reward in the same order, so index i fits both.
  for (std::size_t i = 0; i < slots.size(); ++i) ShowBonusIcon(*slots[i], bonus.Item(i)->RewardType);
  Terms->ShowIfRequired();
}

}  // namespace talvora
