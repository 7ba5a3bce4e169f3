#include <algorithm>

#include "client/masterdata/tables/MarketTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "client/state/rules/FirstPurchase.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/trade/PurchaseLog.hpp"
#include "peers/platform/tickets/Ticket.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {
namespace {

using BuyType = MarketTables::ShopItem::BuyType;

// Items of store purchases that were handed over, by their sequences.
struct Deliveries final : StoredMessage<ItemDeliveryResponse> {
  static constexpr const char* Name = "deliveries";
};

DateTime LocalTime(std::int64_t unixTime) {
  return Timer::ConvertUnixTimeToLocalDateTime(static_cast<std::uint64_t>(unixTime));
}

// How often the player bought it since a moment of the game's local time.
std::int64_t PurchasesSince(const ActingPlayer& player, std::int32_t shopId, DateTime start) {
  return std::ranges::count_if(player.Record.Purchases.ShopPurchaseData, [&](const Proto_ShopPurchaseInfo& purchase) {
    return purchase.ShopId == shopId && LocalTime(purchase.Time) >= start;
  });
}

// From when on, in the game's local time, purchases of it count against its limit.
DateTime CountedSince(const MarketTables::ShopItem& item, DateTime now) {
  const auto today = std::chrono::floor<std::chrono::days>(now);
  if (item.BuyTypes == BuyType::DailyCount) return today;
  if (item.BuyTypes == BuyType::WeekCount) return today - (std::chrono::weekday(today) - std::chrono::Monday);
  return item.IsEvent ? item.EventStartTime : DateTime();
}

// For weeks and periods the client counts every purchase that it is told of, so those of earlier ones are left out.
void AnswerPurchases(ActingPlayer& player, const ShopPurchaseListRequest&, ShopPurchaseListResponse& answer) {
  answer = player.Record.Purchases;
  std::erase_if(answer.ShopPurchaseData, [&](const Proto_ShopPurchaseInfo& purchase) {
    const auto item = MarketRows().GetShopItem(purchase.ShopId);
    return item && (item->BuyTypes == BuyType::WeekCount || item->BuyTypes == BuyType::PeriodCount) &&
           LocalTime(purchase.Time) < CountedSince(*item, LocalTime(player.In.Now));
  });
}

bool MayBuy(const ActingPlayer& player, const MarketTables::ShopItem& item) {
  const DateTime now = LocalTime(player.In.Now);
  if (item.IsEvent && (now < item.EventStartTime || now >= item.EventEndTime)) return false;
  const DateTime restStart = now - std::chrono::seconds(item.BuyTypeValue02);
  const bool hasRested = PurchasesSince(player, item.Id, restStart + std::chrono::seconds(1)) == 0;
  const bool isBelowLimit = PurchasesSince(player, item.Id, CountedSince(item, now)) < item.BuyTypeValue01;
  switch (item.BuyTypes) {
    case BuyType::DailyCount:
      return hasRested && isBelowLimit;
    case BuyType::Cooltime:
      return hasRested;
    case BuyType::EventCount:
    case BuyType::PeriodCount:
    case BuyType::WeekCount:
      return isBelowLimit;
    default:
      return true;
  }
}

// While it lives, the money that the player gains doesn't count as earned.
class Unearned {
 public:
  explicit Unearned(ActingPlayer& player) : player_(player) {
    for (auto& [currency, count] : before_) count = player.GetCount(Earned, static_cast<std::int32_t>(currency));
  }
  ~Unearned() {
    for (const auto& [currency, count] : before_) {
      const auto id = static_cast<std::int32_t>(currency);
      player_.Count(Earned, id, count - player_.GetCount(Earned, id));
    }
  }

 private:
  static constexpr auto Earned = ActingPlayer::ActionTypes::MONEY_ACQUIRED;
  ActingPlayer& player_;
  std::pair<Currency, std::int64_t> before_[4]{
      {Currency::Gem, 0}, {Currency::Gold, 0}, {Currency::Exp, 0}, {Currency::FriendPoint, 0}};
};

std::vector<Proto_RewardInfo> Deliver(ActingPlayer& player, const MarketTables::ShopItem& item) {
  const Unearned unearned(player);
  std::vector<Proto_RewardInfo> infos;
  const bool isFirst = item.IsInAppProduct && !std::exchange(player.Record.User.bFirstIAP, true);
  const auto count = static_cast<std::int32_t>(
      isFirst && item.IsFirstBonus
          ? WithFirstPurchaseBonus(item.RewardCount, PlayerRows().PlayerSettings()->FirstBuyValue)
          : item.RewardCount);
  if (item.ShopRewardType == RewardType::RandomBoxDropTable) {
    for (std::int32_t i = 0; i < count; ++i)
      std::ranges::copy(player.Reward(player.Draw(item.RewardId)), std::back_inserter(infos));
  } else {
    infos.push_back(player.Reward({item.ShopRewardType, item.RewardId, count}, item.FunctionalityRewardValue));
  }
  std::ranges::copy(player.Reward(item.BonusRewardItems), std::back_inserter(infos));
  Proto_ShopPurchaseInfo& purchase = player.Record.Purchases.ShopPurchaseData.emplace_back();
  purchase.ShopId = item.Id;
  purchase.Time = static_cast<std::int32_t>(player.In.Now);
  return infos;
}

void BuyInShop(ActingPlayer& player, const ShopPurchaseRequest& request, ShopPurchaseResponse& answer) {
  const auto item = OrRefuse(MarketRows().GetShopItem(request.Id));
  if (item->IsInAppProduct) throw Refusal(NetworkResultCode::METHOD_NOT_ALLOWED, "the platform sells it");
  if (player.Level() < static_cast<std::int64_t>(item->RequiredPlayerLevel)) {
    throw Refusal(NetworkResultCode::MIN_REQUIREMENT_NOT_MET);
  }
  if (!MayBuy(player, *item)) throw Refusal(NetworkResultCode::MAX_REACHED);
  if (item->ItemId != 0)
    player.TakeItem(item->ItemId, item->ItemCount);
  else
    player.Pay(item->CurrencyType, item->GetPrice());
  answer.RewardInfos = Deliver(player, *item);
  // The client can only know of room for the thing itself: of a bonus or a draw, the rest goes by mail.
  if (item->ShopRewardType != RewardType::RandomBoxDropTable) {
    const Proto_RewardInfo& goods = answer.RewardInfos.front();
    if (goods.InventoryAddCount != goods.RewardCount) throw Refusal(NetworkResultCode::INVENTORY_FULL);
  }
  answer.Id = request.Id;
}

// Each item once, under whatever transaction it comes. A repeat succeeds and brings nothing: a client that was stopped
// before it could tell the platform claims the item again, and only a success lets it finish.
void Claim(ActingPlayer& player, std::string_view secret, const ItemDeliveryRequest& request,
           ItemDeliveryResponse& answer) {
  const auto& sequences = request.itemDeliverySequences;
  const auto& products = request.log.infos;
  std::vector<PaidItem> paid;
  for (std::size_t i = 0; i < std::min(sequences.size(), products.size()); ++i) {
    paid.push_back({sequences[i], products[i].providerProductId});
  }
  if (sequences.size() != products.size() ||
      !CheckReceipt(secret, player.In.MemberId, request.transactionId, paid, request.deliveryReceipt)) {
    throw Refusal(NetworkResultCode::INVALID_TOKEN, "the platform knows nothing of that purchase");
  }
  auto& delivered = player.In.State<Deliveries>().Data.itemDeliverySequences;
  for (std::size_t i = 0; i < paid.size(); ++i) {
    if (std::ranges::count(delivered, sequences[i]) > 0) continue;
    delivered.push_back(sequences[i]);
    player.In.State<PurchaseLog>().Add(request.log, products[i]);
    // The platform claims all that waits together: a refusal would hold back every later purchase, for ever.
    const auto item = MarketRows().GetShopItem(paid[i].ProductId);
    if (!item) continue;
    std::ranges::copy(Deliver(player, *item), std::back_inserter(answer.RewardInfos));
    answer.shopids.push_back(item->Id);
  }
  answer.itemDeliverySequences = request.itemDeliverySequences;
  answer.transactionId = request.transactionId;
}

}  // namespace

void AddShopHandlers(PlayerHandlers& handlers, const std::string& platformSecret) {
  handlers.On<ShopPurchaseListRequest>(AnswerPurchases);
  handlers.On<ShopPurchaseRequest>(BuyInShop);
  handlers.On<ItemDeliveryRequest>(
      [platformSecret](ActingPlayer& player, const ItemDeliveryRequest& request, ItemDeliveryResponse& answer) {
        Claim(player, platformSecret, request, answer);
      });
}

}  // namespace talvora
