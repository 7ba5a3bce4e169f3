/*
 * Sells shop items in two ways that meet in Deliver. BuyInShop takes goods the player already owns
 * as payment, while Claim accepts purchases that were paid through the platform, once their
 * receipt has been checked. Deliver gives the rewards and adds the purchase to the player's
 * record, which ListPurchases later sends to the client. Claim also keeps the delivery numbers and
 * a purchase log in the player's session state.
 */
#include <algorithm>

#include "client/masterdata/tables/MarketTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "client/state/rules/FirstPurchase.hpp"
#include "client/state/rules/checks/Trade.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/trade/PurchaseLog.hpp"
#include "peers/platform/tickets/Ticket.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {
namespace {

// The delivery numbers of store purchases that the player has received.
struct Deliveries final : StoredMessage<ItemDeliveryResponse> {
  static constexpr const char* Name = "deliveries";
  static constexpr bool OutlivesVillage = true;
};

// Leaves out purchases from earlier special offers, because the client counts all listed purchases towards the limit of
// the current one.
void ListPurchases(ActingPlayer& player, const ShopPurchaseListRequest&, ShopPurchaseListResponse& answer) {
  // Works on a copy, so the player's record keeps the purchases that are filtered out of the
  // answer.
  answer = player.Record.Purchases;
  std::erase_if(answer.ShopPurchaseData, [](const Proto_ShopPurchaseInfo& purchase) {
    // Purchases whose item has no row any more stay in the list, and so does one made exactly at
    // the start of the event.
    const auto item = MarketRows().GetShopItem(purchase.ShopId);
    return item && item->IsEvent && item->BuyTypes == MarketTables::ShopItem::BuyType::PeriodCount &&
           Timer::ConvertUnixTimeToLocalDateTime(static_cast<std::uint64_t>(purchase.Time)) < item->EventStartTime;
  });
}

// While this object exists, the action history doesn't count goods that the player gains.
class Unearned {
 public:
  explicit Unearned(ActingPlayer& player) : player_(player) {
    for (auto& [currency, count] : before_) count = player.GetCount(Earned, static_cast<std::int32_t>(currency));
  }
  // Adds the negative difference to each counter. If the gem counter was 100 before and is 150
  // now, it counts 100 - 150 = -50 and ends at 100 again.
  ~Unearned() {
    for (const auto& [currency, count] : before_) {
      const auto id = static_cast<std::int32_t>(currency);
      player_.Count(Earned, id, count - player_.GetCount(Earned, id));
    }
  }

 private:
  static constexpr auto Earned = ActingPlayer::ActionTypes::MONEY_ACQUIRED;
  ActingPlayer& player_;
  // Only these four currencies are restored. The zeros are placeholders that the constructor
  // overwrites.
  std::pair<Currency, std::int64_t> before_[4]{
      {Currency::Gem, 0}, {Currency::Gold, 0}, {Currency::Exp, 0}, {Currency::FriendPoint, 0}};
};

// Gives the rewards of one item and records the purchase. It takes no payment, so callers must
// have charged the player or checked the receipt before.
std::vector<Proto_RewardInfo> Deliver(ActingPlayer& player, const MarketTables::ShopItem& item) {
  // Has to be a named variable. A temporary would be destroyed at the end of this statement,
  // before the rewards below are given.
  const Unearned unearned(player);
  std::vector<Proto_RewardInfo> infos;
  // Purchases with game currency leave the flag alone. The first in-app product sets it even if
  // that item has no first bonus, so a later product can't get the bonus.
  const bool isFirst = item.IsInAppProduct && !std::exchange(player.Record.User.bFirstIAP, true);
  const auto count = static_cast<std::int32_t>(
      isFirst && item.IsFirstBonus
          ? WithFirstPurchaseBonus(item.RewardCount, PlayerRows().PlayerSettings()->FirstBuyValue)
          : item.RewardCount);
  // Here the count is a number of draws: a count of 3 draws from the table three times and returns
  // all results. A first purchase bonus therefore means more draws.
  if (item.ShopRewardType == RewardType::RandomBoxDropTable) {
    for (std::int32_t i = 0; i < count; ++i)
      std::ranges::copy(player.Reward(player.DrawRewards(item.RewardId)), std::back_inserter(infos));
  } else {
    infos.push_back(player.Reward({item.ShopRewardType, item.RewardId, count}, item.FunctionalityRewardValue));
  }
  // Bonus items are given once per purchase, whatever the count is.
  std::ranges::copy(player.Reward(item.BonusRewardItems), std::back_inserter(infos));
  Proto_ShopPurchaseInfo& purchase = player.Record.Purchases.ShopPurchaseData.emplace_back();
  purchase.ShopId = item.Id;
  purchase.Time = static_cast<std::int32_t>(player.Session.Now);
  return infos;
}

void BuyInShop(ActingPlayer& player, const ShopPurchaseRequest& request, ShopPurchaseResponse& answer) {
  const auto item = RequireRow(MarketRows().GetShopItem(request.Id));
  if (item->IsInAppProduct)
    throw Refusal(NetworkResultCode::METHOD_NOT_ALLOWED, "the item must be bought through the platform");
  Require(Actions::CanBuyInShop(request.Id));
  // An item with an ItemId is swapped for ItemCount pieces of that item. Otherwise it has a price
  // in a currency.
  if (item->ItemId != 0)
    player.RemoveItem(item->ItemId, item->ItemCount);
  else
    player.Pay(item->CurrencyType, item->GetPrice());
  answer.RewardInfos = Deliver(player, *item);
  answer.Id = request.Id;
}

// Delivers each item only once. A repeated claim succeeds without a reward, because the client must get a success
// before it confirms the purchase to the platform.
void Claim(ActingPlayer& player, std::string_view secret, const ItemDeliveryRequest& request,
           ItemDeliveryResponse& answer) {
  const auto& sequences = request.itemDeliverySequences;
  const auto& products = request.log.infos;
  std::vector<PaidItem> paid;
  // Pairs the two lists by index and stops at the shorter one. Three numbers with two products
  // give two pairs, and the differing sizes are then refused below.
  for (std::size_t i = 0; i < std::min(sequences.size(), products.size()); ++i) {
    paid.push_back({sequences[i], products[i].providerProductId});
  }
  if (sequences.size() != products.size() ||
      !CheckReceipt(secret, player.Session.MemberId, request.transactionId, paid, request.deliveryReceipt)) {
    throw Refusal(NetworkResultCode::INVALID_TOKEN, "the platform's receipt is invalid");
  }
  auto& delivered = player.Session.State<Deliveries>().Data.itemDeliverySequences;
  for (std::size_t i = 0; i < paid.size(); ++i) {
    // Also covers repeats within one request, because each number is stored right away: of the
    // numbers 7 and 7, only the first is delivered.
    if (std::ranges::count(delivered, sequences[i]) > 0) continue;
    delivered.push_back(sequences[i]);
    player.Session.State<PurchaseLog>().Add(request.log, products[i]);
    // Skips unknown products instead of refusing them. The platform claims all pending purchases together, so a refusal
    // would block every later purchase.
    const auto item = MarketRows().GetShopItem(paid[i].ProductId);
    if (!item) continue;
    std::ranges::copy(Deliver(player, *item), std::back_inserter(answer.RewardInfos));
    // Adds one id per delivered product, while a product can add several rewards, so the two lists
    // don't match by index.
    answer.shopids.push_back(item->Id);
  }
  answer.itemDeliverySequences = request.itemDeliverySequences;
  answer.transactionId = request.transactionId;
}

}  // namespace

void AddShopHandlers(PlayerHandlers& handlers, const std::string& platformSecret) {
  handlers.On<ShopPurchaseListRequest>(ListPurchases);
  handlers.On<ShopPurchaseRequest>(BuyInShop);
  // The lambda keeps its own copy of the secret, because it runs after this function has returned
  // and the parameter is only a reference.
  handlers.On<ItemDeliveryRequest>(
      [platformSecret](ActingPlayer& player, const ItemDeliveryRequest& request, ItemDeliveryResponse& answer) {
        Claim(player, platformSecret, request, answer);
      });
}

}  // namespace talvora
