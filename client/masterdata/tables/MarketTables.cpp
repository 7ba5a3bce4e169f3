/*
 * Turns the market, shop, store and stand tables into rows with lookups, and answers what the
 * current player can see and buy in the shop. The Set methods rebuild their rows along with the id
 * lists derived from them, so the list queries can look up those ids without a null check.
 * ShopItem's checks build on each other: CurrentPrice and the event period decide whether an entry
 * is for sale at all, and on top of that come payment, key items, purchase limits and cool time.
 * These answers are computed from CurrentPlayer() on each call and are not stored.
 */
#include "client/masterdata/tables/MarketTables.hpp"

#include <algorithm>
#include <functional>
#include <limits>
#include <set>

#include "client/masterdata/ColumnText.hpp"
#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/masterdata/Achievements.hpp"
#include "client/protocol/messages/masterdata/Market.hpp"

namespace talvora {
namespace {

// Event periods are compared with this value, so the table's event times count as local time. Cool
// times use UtcTime() directly, and the two must not be mixed.
DateTime LocalNow() { return Timer::ConvertUnixTimeToLocalDateTime(CurrentPlayer().UtcTime()); }

}  // namespace

MarketTables::MarketItem::MarketItem(const Master_MarketItem& row)
    : id_(row.ItemId),
      name_(row.Name),
      resourceName_(row.FileName),
      groupId_{row.ItemGroupId},
      supplyDefault_(row.Supply_Default),
      demandDefault_(row.Demand_Default) {}

MarketTables::MarketOpen::MarketOpen(const Master_MarketOpen& row)
    : id_(row.MarketId),
      openItemGroupId_{row.OpenItemGroupId},
      openDuration_(row.Time),
      priceChangeDuration_(row.PriceChange),
      defaultTaxInMarket_(row.Default_Tax_Market),
      requiredItemId_(row.ItemId) {}

// Flag columns count as set only when they are exactly 1. The braces around enum columns do no
// range check, so a number without an enumerator is kept; the switches below handle such values in
// their default branch.
MarketTables::ShopItem::ShopItem(const Master_Shop& row)
    : BonusRewardItems(Rewards::FromColumns({{row.BonusRewardType01, row.BonusRewardId01, row.BonusRewardCount01},
                                             {row.BonusRewardType02, row.BonusRewardId02, row.BonusRewardCount02},
                                             {row.BonusRewardType03, row.BonusRewardId03, row.BonusRewardCount03},
                                             {row.BonusRewardType04, row.BonusRewardId04, row.BonusRewardCount04},
                                             {row.BonusRewardType05, row.BonusRewardId05, row.BonusRewardCount05},
                                             {row.BonusRewardType06, row.BonusRewardId06, row.BonusRewardCount06},
                                             {row.BonusRewardType07, row.BonusRewardId07, row.BonusRewardCount07}})),
      Id(row.ShopId),
      ResourceName(row.FileName),
      CategoryType{row.Category},
      BuyTypes{row.Type},
      BuyTypeValue01(row.TypeValue01),
      BuyTypeValue02(row.TypeValue02),
      Priority(row.Priority),
      IsInAppProduct(row.InApp == 1),
      ProductId(row.ProductID_AOS),
      CurrencyType{row.PriceType},
      PriceUsd(row.PriceKor),
      ItemId(row.ItemId),
      ItemCount(row.ItemCount),
      KeyItemId(row.KeyItemId),
      KeyItemPriority{row.KeyPriority},
      RequiredPlayerLevel(row.PlayerLevel),
      IsFunctionality(row.Function == 1),
      FunctionalitySortType{row.FunctionType},
      RequiredFunctionalityValue(row.FunctionValueLimit),
      FunctionalityRewardValue(row.FunctionValue),
      ShopRewardType{row.RewardType},
      RewardId(row.RewardId),
      RewardCount(row.RewardCount),
      TagTypes{row.Tag},
      IsShopNMark(row.ShopNMark == 1),
      AlarmIcon(row.AlarmIcon),
      AlarmPriority(row.AlarmPriority),
      IsEvent(row.Event == 1),
      IsFirstBonus(row.FirstBonus == 1),
      EffectType{row.EffectType},
      name_(row.ProductName),
      desc1_(row.Desc1),
      desc2_(row.Desc2),
      priceChangeTypeByPlayerLevel_{row.PlayerLevelPriceChange},
      price_(row.Price),
      eventDescription_(row.Event == 1 ? row.EventDesc : std::string()),
      firstBonusDesc1_(row.FirstBonusDesc1),
      firstBonusDesc2_(row.FirstBonusDesc2) {
  constexpr std::string_view Form = "yyyy-MM-dd_HH:mm:ss";
  const auto start = ParseDateTime(row.EventStart, Form), end = ParseDateTime(row.EventEnd, Form);
  // A bad period is recorded instead of thrown, so one faulty event doesn't stop the table from
  // loading. HasPriceAndPeriod then keeps the entry from being sold or shown. Dates of entries
  // that aren't events don't matter.
  hasBrokenPeriod_ = IsEvent && (!start || !end);
  if (!IsEvent || hasBrokenPeriod_) return;
  EventStartTime = *start;
  EventEndTime = *end;
}

std::string MarketTables::ShopItem::GetTagSpriteName() const {
  switch (TagTypes) {
    case TagType::New:
      return "Shop_Tag_New";
    case TagType::Limited:
      return "Shop_Tag_Limited";
    case TagType::Best:
      return "Shop_Tag_Best";
    case TagType::Popular:
      return "Shop_Tag_Popular";
    default:
      return {};
  }
}

// SimplePopup has no effect of its own and gives an empty name, which HasEffect reports as false.
std::string MarketTables::ShopItem::GetEffectName() const {
  if (EffectType == RewardEffect::DetailPopup) return "Effect/UIeffect/fx_ui_randombox_01";
  if (EffectType == RewardEffect::EventPopup) return "Effect/UIeffect/fx_ui_randombox_02";
  return {};
}

// Only Piggy and RandomBox entries take their price from the row for the player's level; others
// use the fixed price_. The result must be read anew after a level change.
std::optional<std::uint32_t> MarketTables::ShopItem::CurrentPrice() const {
  const PriceChangeType change = priceChangeTypeByPlayerLevel_;
  if (change != PriceChangeType::Piggy && change != PriceChangeType::RandomBox) return price_;
  const auto level = PlayerRows().GetPlayerLevel(CurrentPlayer().Level());
  if (!level) return std::nullopt;
  return change == PriceChangeType::Piggy ? level->PiggyBuyPrice : level->RandomBoxBuyPrice;
}

std::uint32_t MarketTables::ShopItem::GetPrice() const {
  // With no price for the player's level this gives 4294967295, so a missing price can't pass for
  // a free item. Code that has to tell the two apart uses CurrentPrice.
  return CurrentPrice().value_or(std::numeric_limits<std::uint32_t>::max());
}

bool MarketTables::ShopItem::HasPriceAndPeriod() const { return !hasBrokenPeriod_ && CurrentPrice().has_value(); }

// Tells only whether the player can pay. In-app products need no balance in the game, and a price
// in items takes precedence over one in currency. Purchase limits and cool time are left to
// IsBuyTypePossible, and RequiredPlayerLevel isn't looked at here.
bool MarketTables::ShopItem::IsCanBuy() const {
  if (!HasPriceAndPeriod()) return false;
  if (IsInAppProduct) return true;
  return ItemId != 0 ? IsEnoughItem() : IsEnoughCurrency();
}

bool MarketTables::ShopItem::IsEnoughItem() const {
  // The count is widened to 64 bits because ItemCount is unsigned: in a 32-bit comparison a
  // negative count would turn into a huge number and pass.
  return ItemId != 0 && std::int64_t{CurrentPlayer().GetItemCount(ItemId)} >= ItemCount;
}

bool MarketTables::ShopItem::IsEnoughCurrency() const {
  const auto price = CurrentPrice();
  return price && CurrentPlayer().CheckGoods(CurrencyType, *price);
}

// A key item turns visibility on or off by ownership: Hide removes the entry once the player has
// the key, Show reveals it only then, and other values ignore the key. Whether an event is running
// isn't checked here; GetShopItemIdList adds that.
bool MarketTables::ShopItem::IsExposed() const {
  if (!HasPriceAndPeriod()) return false;
  if (KeyItemId == 0) return true;
  const bool hasKey = CurrentPlayer().GetItemCount(KeyItemId) > 0;
  if (KeyItemPriority == KeyPriorityType::Hide) return !hasKey;
  return KeyItemPriority != KeyPriorityType::Show || hasKey;
}

bool MarketTables::ShopItem::IsEventTime() const {
  if (!IsEvent) return false;
  const DateTime now = LocalNow();
  // The end is exclusive: an event from 10:00:00 to 12:00:00 runs at 10:00:00 but no longer at
  // 12:00:00.
  return now >= EventStartTime && now < EventEndTime;
}

bool MarketTables::ShopItem::IsBuyCount() const {
  return BuyTypes == BuyType::DailyCount || BuyTypes == BuyType::EventCount || BuyTypes == BuyType::PeriodCount ||
         BuyTypes == BuyType::WeekCount;
}

std::int32_t MarketTables::ShopItem::GetBuyTypeCount() const {
  const MasterDataPlayer& player = CurrentPlayer();
  switch (BuyTypes) {
    case BuyType::PeriodCount:
      return player.GetShopPurchaseInfoCount(Id);
    case BuyType::WeekCount:
      // The week starts on Monday in local time. The end is left open, as no purchase can lie in
      // the future.
      return player.GetShopPurchaseInfoPeriodCount(Id, Timer::GetDayStartOfWeek(LocalNow(), std::chrono::Monday),
                                                   DateTime::max());
    case BuyType::EventCount:
      return player.GetShopPurchaseInfoPeriodCount(Id, EventStartTime, EventEndTime);
    case BuyType::DailyCount:
      return player.GetShopPurchaseInfoTodayCount(Id);
    default:
      return 0;
  }
}

std::int32_t MarketTables::ShopItem::GetBuyTypeRemainCount() const {
  // This can go below zero if the limit is lower than the purchases already made. For types
  // without a count, GetBuyTypeCount gives 0 and the result is just BuyTypeValue01.
  return static_cast<std::int32_t>(BuyTypeValue01) - GetBuyTypeCount();
}

bool MarketTables::ShopItem::IsBuyTypePossible() const {
  if (!HasPriceAndPeriod()) return false;
  // The limit is the number of purchases allowed: with a limit of 3, a player who has bought 2 may
  // buy again, and one who has bought 3 may not. A limit of 0 blocks the counted types altogether.
  const bool isBelowLimit = std::int64_t{GetBuyTypeCount()} < BuyTypeValue01;
  switch (BuyTypes) {
    case BuyType::Unlimited:
      return true;
    case BuyType::DailyCount:
      return IsCoolTimeFinished() && isBelowLimit;
    case BuyType::Cooltime:
      return IsCoolTimeFinished();
    case BuyType::EventCount:
      return IsEventTime() && isBelowLimit;
    case BuyType::PeriodCount:
    case BuyType::WeekCount:
      return isBelowLimit;
    default:
      return false;
  }
}

// Exactly zero still counts as waiting; the time left has to be negative.
bool MarketTables::ShopItem::IsCoolTimeFinished() const { return GetRemainCoolTimeMilliseconds().count() < 0; }

bool MarketTables::ShopItem::IsCoolTimeRemain() const {
  return (BuyTypes == BuyType::DailyCount || BuyTypes == BuyType::Cooltime) && !IsCoolTimeFinished();
}

bool MarketTables::ShopItem::IsCoolTimeActive() const {
  if (!IsCoolTimeRemain()) return false;
  // Cooltime entries have no count limit, so their wait is always worth showing. For DailyCount,
  // the wait matters only while purchases are left.
  return BuyTypes == BuyType::Cooltime || std::int64_t{GetBuyTypeCount()} < BuyTypeValue01;
}

std::chrono::microseconds MarketTables::ShopItem::GetRemainCoolTimeMilliseconds() const {
  const DateTime lastTime = CurrentPlayer().GetShopPurchaseInfoLastTime(Id);
  // BuyTypeValue02 is the wait in seconds. With a purchase at second 100 and a wait of 60, second
  // 130 gives 30 seconds left and second 161 gives minus 1 second. The result is a duration in
  // microseconds, so convert it before using its count().
  return lastTime + std::chrono::seconds(BuyTypeValue02) - CurrentPlayer().UtcTime();
}

MarketTables::Store::Store(const Master_Store& row)
    : Id(row.ID),
      eventType{row.Type},
      FeeItem(row.FeeItem),
      FeePiggy(row.FeePiggy),
      StartTime(row.StartTime),
      EndTime(row.EndTime),
      Open_Mon(row.Open_Mon),
      Open_Tue(row.Open_Tue),
      Open_Wed(row.Open_Wed),
      Open_Thu(row.Open_Thu),
      Open_Fri(row.Open_Fri),
      Open_Sat(row.Open_Sat),
      Open_Sun(row.Open_Sun),
      itemTab_Text_(row.Text01),
      piggyTab_Text_(row.Text02),
      itemSell_Text_(row.Text03),
      piggySell_Text_(row.Text04) {}

MarketTables::Stand::Stand(const Master_Stand& row)
    : SlotCount(row.SlotCount),
      SlotMax(row.SlotMax),
      SlotAddPriceType(row.SlotAddPriceType),
      SlotAddPrice(row.SlotAddPrice),
      SlotAddPriceValue(row.SlotAddPriceValue),
      SellCancelPrice(row.SellCancelPrice),
      SystemUserID(row.SystemUserID),
      AdvertiseSellRate(row.AdvertiseSellRate),
      AdvertiseBuyRate(row.AdvertiseBuyRate),
      AdvertiseTime(row.AdvertiseTime),
      NoAdDisplayTime(row.NoAdDisplayTime),
      NewspaperRefresh(row.NewspaperRefresh) {}

void MarketTables::InitMarkets() {
  marketOpens_.Clear();
  marketOpenRequiredItemIds_.clear();
  marketItems_.Clear();
  marketItemIdsByMarket_.Clear();
  stores_.Clear();
  shopItems_.Clear();
  shopItemsByProductId_.Clear();
  shopItemIdsByCategory_.Clear();
  shopItemIdsByFunctionSort_.Clear();
}

void MarketTables::SetMarketOpenData(const Master_MarketOpens& table) {
  marketOpens_.Clear();
  // The set removes repeated ids and sorts them in descending order: item ids 5, 9, 0, 5 end up as
  // 9, 5. Id 0 means that no item is needed.
  std::set<std::int32_t, std::greater<>> requiredItems;
  for (const Master_MarketOpen& row : table.Data) {
    if (!AddRow<Rows::First>(marketOpens_, row.MarketId, row)) continue;
    lastMarketOpenId_ = std::max(lastMarketOpenId_, row.MarketId);
    if (row.ItemId != 0) requiredItems.insert(row.ItemId);
  }
  marketOpenRequiredItemIds_.assign(requiredItems.begin(), requiredItems.end());
}

void MarketTables::SetMarketItemData(const Master_MarketItems& table) {
  marketItems_.Clear();
  marketItemIdsByMarket_.Clear();
  for (const Master_MarketItem& row : table.Data) {
    // This test comes before the market ids are parsed, so a malformed list in an inactive or
    // repeated row is skipped rather than thrown. The first active row for an id wins.
    if (row.Active == 0 || marketItems_.Contains(row.ItemId)) continue;
    IdList markets;
    // A cell lists markets separated by semicolons; empty parts and 0 are dropped, so "3;;0;7"
    // gives 3 and 7. The ids are collected before the row is added, so a row that throws leaves
    // neither an item nor an index entry behind.
    for (const std::string& part : SplitText(row.MarketId, ';')) {
      if (part.empty()) continue;
      const auto market = ParseId(part);
      if (!market) throw MasterDataError("has an item with the invalid market id \"" + part + "\"");
      if (*market != 0) markets.push_back(*market);
    }
    AddRow<Rows::ActiveFirst>(marketItems_, row.ItemId, row);
    for (const std::int32_t market : markets) marketItemIdsByMarket_[market].push_back(row.ItemId);
  }
}

void MarketTables::SetShopItemData(const Master_Shops& table) {
  shopItems_.Clear();
  shopItemsByProductId_.Clear();
  shopItemIdsByCategory_.Clear();
  shopItemIdsByFunctionSort_.Clear();
  for (const Master_Shop& row : table.Data) {
    const auto item = AddRow<Rows::ActiveFirst>(shopItems_, row.ShopId, row);
    // Rows that weren't added must not reach the indexes below, or a repeated id would be listed
    // twice in its category.
    if (!item) continue;
    if (!item->ProductId.empty()) shopItemsByProductId_.Add(item->ProductId, item);
    shopItemIdsByCategory_[item->CategoryType].push_back(item->Id);
    if (item->IsFunctionality) shopItemIdsByFunctionSort_[item->FunctionalitySortType].push_back(item->Id);
  }
}

void MarketTables::SetStoreData(const Master_Stores& table) {
  stores_.Clear();
  for (const Master_Store& row : table.Data) AddRow<Rows::First>(stores_, row.ID, row);
}

void MarketTables::SetStandData(const Master_Stands& table) { stand_ = ConvertOnlyRow<Stand>(table.Data); }

RowList<MarketTables::Store> MarketTables::GetStoreList() const {
  return FindRows(stores_, [](const Store&) { return true; });
}

float MarketTables::GetShopItemPrice(const std::string& productId) const {
  const auto item = GetShopItem(productId);
  return item ? item->PriceUsd : 0;
}

std::vector<std::string> MarketTables::GetProductIds() const {
  std::vector<std::string> ids;
  for (const auto& [id, item] : shopItems_) {
    if (!item->ProductId.empty()) ids.push_back(item->ProductId);
  }
  return ids;
}

// Sorts by a pair of tag rank and Priority, both ascending. A New entry with priority 9 ranks (0,
// 9) and comes before a Limited one with priority 1, which ranks (1, 1); the other tags share rank
// 2. The sort is stable, so equal entries keep their order from the table.
IdList MarketTables::GetShopItemIdList(ShopItem::Category category) const {
  const auto rank = [](const ShopItem& item) {
    const int tag = item.TagTypes == ShopItem::TagType::New ? 0 : item.TagTypes == ShopItem::TagType::Limited ? 1 : 2;
    return std::pair(tag, item.Priority);
  };
  IdList ids;
  for (const std::int32_t id : shopItemIdsByCategory_.Get(category)) {
    const auto item = GetShopItem(id);
    if (item->IsExposed() && (!item->IsEvent || item->IsEventTime())) ids.push_back(id);
  }
  std::ranges::stable_sort(ids, {}, [&](std::int32_t id) { return rank(*GetShopItem(id)); });
  return ids;
}

IdList MarketTables::GetRunningEvents() const {
  IdList ids;
  for (const auto& [id, item] : shopItems_)
    if (item->IsEventTime()) ids.push_back(id);
  return ids;
}

bool MarketTables::IsShopBuyItemNew() const {
  return FindFirstRow(shopItems_, [](const ShopItem& item) {
           return item.IsShopNMark && item.IsExposed() && item.IsBuyTypePossible();
         }) != nullptr;
}

// A lower number is a stronger alarm, and 100 or more never shows. The comparison is strict, so
// among equal priorities the first one reached stays. The purchase check comes last because it has
// to ask for the player's data.
RowPtr<MarketTables::ShopItem> MarketTables::FindItemWithTopAlarm() const {
  RowPtr<ShopItem> best;
  std::int32_t bound = 100;
  for (const auto& [id, item] : shopItems_) {
    if (item->AlarmIcon.empty() || item->AlarmPriority >= bound || !item->IsBuyTypePossible()) continue;
    best = item;
    bound = item->AlarmPriority;
  }
  return best;
}

std::string MarketTables::GetItemAlarmIcon() const {
  const auto item = FindItemWithTopAlarm();
  return item ? item->AlarmIcon : std::string();
}

MarketTables::ShopItem::Category MarketTables::GetShopItemAlarmIconCategory() const {
  const auto item = FindItemWithTopAlarm();
  // Gem is also the answer when no entry has an alarm, so an empty GetItemAlarmIcon is what tells
  // the two cases apart.
  return item ? item->CategoryType : ShopItem::Category::Gem;
}

bool MarketTables::IsShopItemCategoryEvent(ShopItem::Category category) const {
  return std::ranges::any_of(shopItemIdsByCategory_.Get(category),
                             [&](std::int32_t id) { return GetShopItem(id)->IsEvent; });
}

bool MarketTables::IsShopItemCategory1stBonus(ShopItem::Category category) const {
  return std::ranges::any_of(shopItemIdsByCategory_.Get(category),
                             [&](std::int32_t id) { return GetShopItem(id)->IsFirstBonus; });
}

}  // namespace talvora
