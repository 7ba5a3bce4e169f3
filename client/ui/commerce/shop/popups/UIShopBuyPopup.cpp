/*
 * Runs a purchase from confirmation to thanks. Init shows the item and its price, and OnClickBuy
 * hands the item to ShopItemBuy and waits. On success it plays the item's effect if there is one,
 * commits the goods, shows them and updates the open shop. The popup closes after a failed
 * purchase too.
 */
#include "client/ui/commerce/shop/popups/UIShopBuyPopup.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/fx/effects/Effect.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/commerce/shop/Shorthands.hpp"
#include "client/ui/commerce/shop/UIShop.hpp"
#include "client/ui/commerce/shop/purchase/ShopItemBuy.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"

namespace talvora {
namespace {

// The reward popup has no picture for buffs, so they only get an alert.
void ShowThanks(const ShopItem& item, const Rewards& goods) {
  const std::string thanks = formatText(TextOf("SHOP_POPUP_BUY_SUCCESS"), item.Name());
  const std::size_t buffs = goods.GetRewardTypeItems(RewardType::Buff).size();
  for (std::size_t i = 0; i < buffs; ++i) Alert(thanks);
  if (buffs == 0) Popups::ShowShopRewardPopup(thanks, goods);
}

}  // namespace

void UIShopBuyPopup::Init(std::int32_t itemId) {
  item_ = MarketRows().GetShopItem(itemId);
  if (!item_) return Close();
  TextItem->setText(item_->Name());
  SetSprite(*ImageItem, item_->ResourceName);
  Price->Init(itemId);
  Listen(Self().OnChangeLevel, [this] { Price->Init(item_->Id); });  // some prices depend on the level
  Terms->ShowIfRequired(item_->IsInAppProduct);
}

// If this routine ends early, the player still receives the goods, because destroying `result` credits them.
Routine UIShopBuyPopup::OnClickBuy() {
  // Held until the routine ends, so taps stay blocked during the whole purchase.
  const auto busy = BlockTaps();
  // Keeps the bought row for the steps after the waits, even if Init replaces item_ meanwhile.
  const auto item = item_;
  PlayClip(SoundClip::EffectUiButtonReaction);
  const auto result = ShopItemBuy::BuyItem(item);
  if (const auto bought = co_await result) {
    if (item->HasEffect()) co_await PlayEffect(item->GetEffectName());
    // Committed before ShowThanks and UpdateUi, so neither runs while the goods still wait for
    // `result` to be destroyed.
    bought->Token.Commit();
    ShowThanks(*item, bought->Goods);
    if (UIShop* shop = UIShop::Shown()) shop->UpdateUi();
  }
  Close();
}

Routine UIShopBuyPopup::PlayEffect(std::string path) {
  constexpr float Seconds = 2.4f;
  const auto blocked = UIManager::Instance().BlockTouches();
  PlayClip(SoundClip::EffectEventShootingstarLaunch);
  Object* effect = UIEffects::Show(path, *object().parent());
  // Without an effect there is nothing to wait for, so the thanks follow at once.
  if (!effect) co_return;
  effect->setLocalPosition({0, 90, 0});
  effect->getOrAdd<Effect>().AutoDestroy = true;
  co_await forSeconds(Seconds);
}

}  // namespace talvora
