#include "client/actions/trade/Shop.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

// The gold from a purchase that hasn't been credited yet. Only one purchase can run at a time.
struct UncommittedGold {
  std::weak_ptr<std::int64_t> Amount;
};

}  // namespace

// `Token` credits the goods when it is committed. After a restart of the game it does nothing, because the reloaded
// data already includes the goods.
Bought::Bought(const Rewards& goods) : Goods(goods) {
  const auto gold = std::make_shared<std::int64_t>();
  for (const Rewards::Reward* reward : goods.GetRewardTypeItems(RewardType::Gold)) *gold += reward->InventoryAddCount;
  World::current().service<UncommittedGold>().Amount = gold;
  const auto commit = [goods, gold](std::int64_t) {
    *gold = 0;
    Self().Reward(goods, false);  // false, because bought money doesn't count as earned
  };
  Token = Reservation(0, Action<std::int64_t>(Self(), commit));
}

bool Bought::IsPending() { return !World::current().service<UncommittedGold>().Amount.expired(); }

std::int64_t Bought::PendingGold() {
  const auto gold = World::current().service<UncommittedGold>().Amount.lock();
  return gold ? *gold : 0;
}

namespace Actions {

Reply<Bought> BuyInShop(std::int32_t shopItemId) {
  if (const Verdict verdict = CanBuyInShop(shopItemId); !verdict) return LogAndRefuse<Bought>(verdict);
  const auto item = MarketRows().GetShopItem(shopItemId);
  if (item->IsInAppProduct) return LogAndRefuse<Bought>();
  ShopPurchaseRequest request;
  request.Id = shopItemId;
  // Remember the price, because it may depend on the player's level, which the rewards can change.
  const auto pay = [item, price = item->GetPrice()](const ShopPurchaseResponse& answer) {
    if (item->ItemId != 0)
      Items().RemoveItem(item->ItemId, item->ItemCount);
    else
      Self().DecreaseGoods(item->CurrencyType, price);
    History().AddShopPurchaseInfo(item->Id, Timer::GetUtcDateTime());
    return Bought(Rewards(answer.RewardInfos));
  };
  return Ask(request, {.ShowWaiting = true, .AlertKey = "COMMON_POPUP_NOT_ENOUGH_SHOP_CONDITION"}, pay);
}

}  // namespace Actions
}  // namespace talvora
