/*
 * Carries out a shop purchase, one at a time. BuyItem creates a temporary object whose Buy routine
 * checks the conditions and then pays through the app store or with the player's own currency.
 * Both ways leave the goods in result_, which stays empty after a refusal or failure. Buy then
 * reports the outcome, passes the result to the caller and destroys the object.
 */
#include "client/ui/commerce/shop/purchase/ShopItemBuy.hpp"

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/telemetry/milestones/GameAnalytics.hpp"
#include "client/ui/commerce/shop/Shorthands.hpp"
#include "client/ui/commerce/shop/purchase/RequestItemDelivery.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {
namespace {

// Closes the shop if the player goes to the storage to make room.
void OnCompleteNotEnoughInventorySpaceMessage(Popups::ButtonResult result) {
  if (result == Popups::ButtonResult::Confirm) UIManager::Instance().DeactivateUI("UIShop");
}

void ShowRefusal(const Verdict& verdict) {
  using enum Verdict::Reason;
  // A bare AtLimit, equal to a verdict built from that reason alone, gets the general alert. One
  // with further details goes to Shortages.
  if (verdict.Why == Unknown || verdict.Why == WrongState || verdict == Verdict{AtLimit})
    Alert(TextOf("COMMON_POPUP_NOT_ENOUGH_SHOP_CONDITION"));
  else
    Shortages::Instance().Tell(verdict, {NoOwner, OnCompleteNotEnoughInventorySpaceMessage});
}

// Reports the purchase to the publisher's analytics.
void TracePurchase(const ShopItem& item, std::uint32_t price) {
  const auto level = static_cast<int>(Self().Level());
  const bool costsGems = item.CurrencyType == Currency::Gem;
  if (!item.ProductId.empty())
    GameAnalytics::traceMoneyAcquisition(item.ProductId, "0", item.RewardCount, level);
  else if (costsGems && item.ShopRewardType == RewardType::Gold)
    GameAnalytics::traceMoneyAcquisition("CODE_BUY_GOLD", "1", price, level);
  // A nonzero ItemId means the price is paid in that item, so no gems were spent. Gold bought with
  // gems can reach both this report and the one above.
  if (costsGems && !item.IsInAppProduct && item.ItemId == 0)
    GameAnalytics::traceMoneyConsumption("CODE_USE_GEM", "0", price, level);
}

}  // namespace

Future<ShopItemBuy::Result> ShopItemBuy::BuyItem(const RowPtr<ShopItem>& item) {
  World& world = World::current();
  // The object lives as long as its purchase, so finding one means another purchase is running.
  // The second caller gets an empty result at once.
  if (world.findFirst<ShopItemBuy>()) {
    Alert(TextOf("COMMON_POPUP_NOT_ENOUGH_SHOP_CONDITION"));
    return Future<Result>::of(std::nullopt);
  }
  const Future<Result> result;
  ShopItemBuy& purchase = world.create("ShopItemBuy").add<ShopItemBuy>();
  start(purchase, purchase.Buy(item, result.resolver()));
  return result;
}

Routine ShopItemBuy::Buy(RowPtr<ShopItem> item, Resolver<Result> onResult) {
  // Read before buying, because the purchase itself may change what GetPrice returns.
  const std::uint32_t price = item->GetPrice();
  if (const Verdict verdict = Actions::CanBuyInShop(item->Id); !verdict)
    ShowRefusal(verdict);
  else if (item->IsInAppProduct)
    co_await BuyInAppStore(item);
  else
    co_await BuyWithCurrency(item);

  if (result_) {
    TracePurchase(*item, price);
    if (item->HasBonus()) PlayerRecords().OnMailArrived();  // the bonus arrives by mail
  } else {
    EventReceiver::Instance().OnPurchase(false, "");
  }
  // Moves the goods out to the caller, so this object no longer holds them when it is destroyed.
  onResult(std::exchange(result_, std::nullopt));
  // Must come last, as it removes the object this routine runs on. It also lets BuyItem accept the
  // next purchase.
  object().destroy();
}

Routine ShopItemBuy::BuyWithCurrency(RowPtr<ShopItem> item) {
  const Reply<Bought> reply = Actions::BuyInShop(item->Id);
  // A failed reply leaves result_ empty, which Buy treats as no purchase.
  if (const auto bought = co_await reply) result_ = *bought;
}

Routine ShopItemBuy::BuyInAppStore(RowPtr<ShopItem> item) {
  // Don't call Purchase without a product id, because the platform would never answer.
  const Future<bool> isPaid;
  if (!item->ProductId.empty()) KIVOControlManager::Instance().Purchase(item->ProductId, isPaid.resolver());
  if (item->ProductId.empty() || !co_await isPaid) co_return Alert(TextOf("SHOP_POPUP_MESSAGE_PURCHASE_FAIL"));

  // Set as soon as the payment succeeds, so the first-purchase bonus is used up even if the
  // delivery fails below.
  if (!Self().IsFirstIAP()) Self().SetIsFirstIAP(true);
  RequestItemDelivery& deliveries = RequestItemDelivery::Instance();
  // In this test mode the purchase stays undelivered, and Buy sees an empty result.
  if (deliveries.PurchaseTest == RequestItemDelivery::PurchaseTestType::Purchase) co_return;
  // Held until the routine ends, so the sign covers the whole delivery.
  const auto waitSign = UIManager::Instance().ShowWaitSign();
  const Reply<Bought> reply = deliveries.KIVORequestItemDelivery(true);
  EventReceiver::Instance().OnPurchase(true, item->ProductId);
  if (const auto delivered = co_await reply)
    result_ = *delivered;
  else
    Alert(TextOf("SHOP_POPUP_MESSAGE_PURCHASE_FAIL"));
}

}  // namespace talvora
