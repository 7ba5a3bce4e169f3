/*
 * Draws a shop item on a reusable card and keeps its event countdown running. Init looks up the
 * row, stores it in item_ and then calls the setters, which all read item_ and rely on it being
 * set. During an event, SetBadge starts UpdateEvent, which rewrites the remaining time each second
 * and asks the shop to refresh when the event ends.
 */
#include "client/ui/commerce/shop/cards/UIShopItemElement.hpp"

#include "client/foundation/time/TimeSpan.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/FirstPurchase.hpp"
#include "client/ui/commerce/shop/Shorthands.hpp"
#include "client/ui/commerce/shop/UIShop.hpp"
#include "client/ui/commerce/shop/popups/UIShopBonusPopup.hpp"
#include "client/ui/framework/core/UIExtension.hpp"

namespace talvora {
namespace {

const char* GetSpriteItemBackground(ShopItem::Category category) {
  using Category = ShopItem::Category;
  if (category == Category::Gem) return "Shop_Slot_Ruby";
  if (category == Category::Item) return "Shop_Slot_Item";
  return category == Category::Event ? "Shop_Slot_Event" : "Shop_Slot_Box";
}

// Empty for offers with more than a year left, which count as permanent.
std::string TimeLeftText(TimeSpan left) {
  constexpr std::int64_t LongestCountdown = 365;
  // With 365 days left the countdown still shows; with 366 the text is empty.
  if (left.Days() > LongestCountdown) return "";
  if (left.Days() > 0) return formatText(TextOf("SHOP_END_DAYS"), left.Days());
  return formatText(TextOf("SHOP_END_HOURS"), left.Hours(), left.Minutes());
}

}  // namespace

void UIShopItemElement::Init(std::int32_t shopItemId) {
  // Must come before item_ changes. Otherwise a countdown started for the previous item would go
  // on with the new one.
  stopRoutines(*this);
  item_ = MarketRows().GetShopItem(shopItemId);
  object().setActive(item_ != nullptr);
  if (!item_) return;
  SetInfo();
  SetBuyCount();
  SetButtonBuy();
  SetLock();
  SetBadge();
  ButtonHelp->setActive(item_->HasBonus());
}

// IsFirstIAP is set to true once a store purchase has been paid, so the bonus applies while it is
// still false.
bool UIShopItemElement::HasFirstPurchaseBonus() const { return item_->IsFirstBonus && !Self().IsFirstIAP(); }

void UIShopItemElement::SetInfo() {
  SetSprite(*ImageBack, GetSpriteItemBackground(item_->CategoryType));
  ImageExtension::ChangeSprite(*ImageIcon, item_->ResourceName, true);
  TextName->setText(item_->Name());
  const bool hasTag = item_->TagTypes != ShopItem::TagType::None;
  ImageTag->object().setActive(hasTag);
  if (hasTag) ImageTag->Change(item_->GetTagSpriteName());
  // The first-purchase texts take the place of both regular descriptions.
  if (HasFirstPurchaseBonus()) return SetFirstEvent();
  ShowLine(*TextDescription1, item_->Desc1());
  ShowLine(*TextDescription2, item_->Desc2());
}

void UIShopItemElement::SetFirstEvent() {
  const auto settings = PlayerRows().PlayerSettings();
  const std::int64_t count = WithFirstPurchaseBonus(item_->RewardCount, settings ? settings->FirstBuyValue : 0);
  ShowLine(*TextDescription1, item_->FirstBonusDesc1());
  ShowLine(*TextDescription2, formatText(item_->FirstBonusDesc2(), count));
}

void UIShopItemElement::SetBuyCount() {
  constexpr Colour NoneLeft{230 / 255.0f, 0, 13 / 255.0f}, SomeLeft{98 / 255.0f, 59 / 255.0f, 21 / 255.0f};
  // A negative remainder counts as 0. With a limit of 5, a remainder of 2 shows "2/5", and -1
  // shows "0/5" in the NoneLeft colour.
  const std::int32_t left = std::max(item_->GetBuyTypeRemainCount(), 0);
  ShowLine(*TextBuyCount, item_->IsBuyCount() ? formatText("{0}/{1}", left, item_->BuyTypeValue01) : "");
  TextBuyCount->setColour(left > 0 ? SomeLeft : NoneLeft);
}

void UIShopItemElement::SetButtonBuy() {
  const bool isForTickets = item_->KeyItemPriority == ShopItem::KeyPriorityType::Show;
  ButtonTicket->object().setActive(isForTickets);
  ButtonBuy->object().setActive(!isForTickets);
  if (isForTickets)
    ButtonTicket->Init(item_->Id);
  else
    ButtonBuy->Init(item_->Id);
}

void UIShopItemElement::SetLock() {
  ObjectLock->setActive(std::int64_t{Self().Level()} < item_->RequiredPlayerLevel);
  TextLock->setText(formatText(TextOf("SHOP_PURCHASE_LEVEL_LIMITATION"), item_->RequiredPlayerLevel));
}

void UIShopItemElement::SetBadge() {
  // The first-purchase bonus wins over a running event, so such a card shows no countdown.
  const bool isFirst = HasFirstPurchaseBonus(), isEvent = !isFirst && item_->IsEventTime();
  ObjectEvent->setActive(isFirst || isEvent);
  ObjectText1stBonus->setActive(isFirst);
  ObjectTextEvent->setActive(isEvent);
  if (!isEvent) return;
  ShowLine(*TextEventDescription, item_->EventDescription());
  start(*this, UpdateEvent());
}

Routine UIShopItemElement::UpdateEvent() {
  // The body runs before the first check, so the time appears at once and not a second later.
  do {
    const auto left = std::chrono::floor<std::chrono::seconds>(item_->EventEndTime - Timer::GetLocalDateTime());
    ShowLine(*TextEventTime, TimeLeftText(TimeSpan{left.count()}));
    co_await forSeconds(1);
  } while (item_->IsEventTime());
  // The shop may not be open, as other popups use this card too.
  if (UIShop* shop = UIShop::Shown()) shop->RefreshItems();
}

void UIShopItemElement::OnClickHelp() { UIShopBonusPopup::Open().Init(item_->Id); }

}  // namespace talvora
