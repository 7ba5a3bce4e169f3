/*
 * Declares the rows for trading and MarketTables, which stores them and finds them by id, market,
 * product id, shop category or functionality. Each row class is built from one table row; the text
 * getters pass the stored string through LocalisedText when called. MarketItem, MarketOpen, Store
 * and Stand mostly hand out values, while ShopItem also judges price, visibility and limits for
 * the current player. The Set methods fill the tables before the getters are of use, and other
 * code reads them through the const reference from MarketRows().
 */
#pragma once

#include <optional>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct Master_MarketItem;
struct Master_MarketItems;
struct Master_MarketOpen;
struct Master_MarketOpens;
struct Master_Shop;
struct Master_Shops;
struct Master_Stand;
struct Master_Stands;
struct Master_Store;
struct Master_Stores;

// Trading: the village markets, the item stands, the store and the shop.
class MarketTables {
 public:
  class MarketItem {
   public:
    // Min and Max frame the grades for loops: start at Min, which is 1, and stop before Max. The
    // value 0 is not a grade.
    enum class Grade : std::int32_t { Normal = 1, Rare = 2, Unique = 3, Max = 4, Min = 1 };

    explicit MarketItem(const Master_MarketItem& row);

    std::int32_t GetId() const { return id_; }
    std::string GetName() const { return LocalisedText(name_); }
    const std::string& GetResourceName() const { return resourceName_; }
    ItemGroupKind GetGroupId() const { return groupId_; }
    std::uint32_t GetSupplyDefault() const { return supplyDefault_; }
    std::uint32_t GetDemandDefault() const { return demandDefault_; }

   private:
    Masked<std::int32_t> id_;
    std::string name_;
    std::string resourceName_;
    ItemGroupKind groupId_;
    Masked<std::uint32_t> supplyDefault_;
    Masked<std::uint32_t> demandDefault_;
  };

  class MarketOpen {
   public:
    enum class PriceEvent : std::int32_t {
      // None lies below Min, so a loop from Min to Max skips it, and it can't be used as an array
      // index.
      None = -1,
      PriceRatioHigh = 0,
      PriceRatioLow = 1,
      PriceUpContinuously = 2,
      PriceDownContinuously = 3,
      PriceTooHighCrisis = 4,
      PriceTooLowCrisis = 5,
      Max = 6,
      Min = 0,
    };

    explicit MarketOpen(const Master_MarketOpen& row);

    std::int32_t GetId() const { return id_; }
    ItemGroupKind GetOpenItemGroupId() const { return openItemGroupId_; }
    std::int32_t GetOpenDuration() const { return openDuration_; }
    std::int32_t GetPriceChangeDuration() const { return priceChangeDuration_; }
    float GetDefaultTaxInMarket() const { return defaultTaxInMarket_; }
    std::int32_t GetRequiredItemId() const { return requiredItemId_; }

   private:
    Masked<std::int32_t> id_;
    ItemGroupKind openItemGroupId_;
    Masked<std::int32_t> openDuration_;
    Masked<std::int32_t> priceChangeDuration_;
    float defaultTaxInMarket_;
    Masked<std::int32_t> requiredItemId_;
  };

  // An entry has to pass several independent checks: IsExposed for visibility, IsCanBuy for
  // payment and IsBuyTypePossible for limits and waiting time. No single one of them covers the
  // others.
  class ShopItem {
   public:
    enum class Category : std::int32_t { None = 0, Gem = 1, Item = 2, Event = 3, Max = 4, Min = 0 };
    // The type decides which of the two BuyTypeValue fields apply. DailyCount uses both the limit
    // and the wait, Cooltime only the wait, and EventCount, PeriodCount and WeekCount only the
    // limit. A new type needs a case in GetBuyTypeCount, IsBuyCount and IsBuyTypePossible, where
    // unknown types count as not for sale.
    enum class BuyType : std::int32_t {
      Unlimited = 1,
      DailyCount = 2,
      Cooltime = 3,
      EventCount = 4,
      PeriodCount = 5,
      WeekCount = 6,
      Max = 7,
      Min = 1,
    };
    // Says what owning KeyItemId does to the entry. It has no effect while KeyItemId is 0.
    enum class KeyPriorityType : std::int32_t { None = 0, Hide = 1, Show = 2, Max = 3, Min = 0 };
    enum class FunctionalitySort : std::int32_t {
      None = 0,
      ExpandInventoryMaterial = 1,
      ExpandInventoryProduct = 2,
      ExpandInventoryExpendable = 3,
      ExpandInventoryGoldCard = 4,
      ExpandInventoryBabyPiggy = 5,
      ExpandInventoryCollectPiggy = 6,
      ExpandInventoryManufacturePiggy = 7,
      ExpandInventoryUnit = 8,
      GetBuff = 9,
      ChangePlayerName = 10,
      ChangeGuildName = 11,
      Max = 12,
      Min = 0,
    };
    enum class RewardEffect : std::int32_t { SimplePopup = 1, DetailPopup = 2, EventPopup = 3, Max = 4, Min = 1 };
    enum class TagType : std::int32_t { None = 0, New = 1, Limited = 2, Best = 3, Popular = 4 };
    // Chooses the column of the player level row that replaces price_. None keeps the fixed price.
    enum class PriceChangeType : std::int32_t { None = 0, RandomBox = 1, Piggy = 2 };

    explicit ShopItem(const Master_Shop& row);

    // Members are initialised in the order they are declared here, whatever the order in the
    // constructor, so a new member that depends on another must be declared after it.
    Rewards BonusRewardItems;
    std::int32_t Id;
    std::string ResourceName;
    Category CategoryType;
    BuyType BuyTypes;
    // The number of purchases allowed, for the types that count them.
    std::uint32_t BuyTypeValue01;
    // The wait after the last purchase, in seconds.
    std::uint32_t BuyTypeValue02;
    // Lower numbers come first within the same tag rank.
    std::uint32_t Priority;
    bool IsInAppProduct;
    std::string ProductId;
    Currency CurrencyType;
    float PriceUsd;
    // If this isn't 0, the entry is paid for with ItemCount of this item instead of with currency,
    // unless it is an in-app product.
    std::int32_t ItemId;
    std::uint32_t ItemCount;
    std::int32_t KeyItemId;
    KeyPriorityType KeyItemPriority;
    std::uint32_t RequiredPlayerLevel;
    bool IsFunctionality;
    FunctionalitySort FunctionalitySortType;
    std::uint32_t RequiredFunctionalityValue;
    std::uint32_t FunctionalityRewardValue;
    talvora::RewardType ShopRewardType;
    std::int32_t RewardId;
    std::uint32_t RewardCount;
    TagType TagTypes;
    bool IsShopNMark;
    std::string AlarmIcon;
    // Matters only if AlarmIcon is set. Lower numbers win, and values from 100 up are ignored.
    std::int32_t AlarmPriority;
    bool IsEvent;
    // Both times are set only for an event whose two dates could be parsed, so check IsEvent
    // before using them.
    DateTime EventStartTime;
    DateTime EventEndTime;
    bool IsFirstBonus;
    RewardEffect EffectType;

    std::string Name() const { return LocalisedText(name_); }
    std::string Desc1() const { return LocalisedText(desc1_); }
    std::string Desc2() const { return LocalisedText(desc2_); }
    std::string EventDescription() const { return LocalisedText(eventDescription_); }
    std::string FirstBonusDesc1() const { return LocalisedText(firstBonusDesc1_); }
    std::string FirstBonusDesc2() const { return LocalisedText(firstBonusDesc2_); }

    bool HasBonus() const { return BonusRewardItems.Count() > 0; }
    std::string GetTagSpriteName() const;
    std::string GetEffectName() const;
    bool HasEffect() const { return !GetEffectName().empty(); }

    // These functions depend on the current player and the current time.
    std::uint32_t GetPrice() const;
    bool IsCanBuy() const;
    bool IsEnoughItem() const;
    bool IsEnoughCurrency() const;
    bool IsExposed() const;
    bool IsEventTime() const;

    // True for the types that GetBuyTypeCount can count, which are also those where a remaining
    // count makes sense.
    bool IsBuyCount() const;
    std::int32_t GetBuyTypeCount() const;
    std::int32_t GetBuyTypeRemainCount() const;
    // False while the purchase limit or the cool time prevents another purchase.
    bool IsBuyTypePossible() const;

    bool IsCoolTimeFinished() const;
    // Unlike the negation of IsCoolTimeFinished, this is false for types that have no cool time.
    bool IsCoolTimeRemain() const;
    // True if the remaining cool time should be shown. False if the player can't buy more today anyway.
    bool IsCoolTimeActive() const;
    // Negative after the cool time has ended.
    std::chrono::microseconds GetRemainCoolTimeMilliseconds() const;

   private:
    // Empty if the price depends on the player's level, and the tables have no row for that level.
    std::optional<std::uint32_t> CurrentPrice() const;
    // False if the entry has no price, or if it is an event with an invalid period. Such entries are never for sale.
    bool HasPriceAndPeriod() const;

    std::string name_;
    std::string desc1_;
    std::string desc2_;
    PriceChangeType priceChangeTypeByPlayerLevel_;
    std::uint32_t price_;
    std::string eventDescription_;
    std::string firstBonusDesc1_;
    std::string firstBonusDesc2_;
    // Set in the constructor body, after the initialisers have run, and needed because the two
    // event times alone don't show that parsing failed.
    bool hasBrokenPeriod_ = false;
  };

  class Store {
   public:
    enum class EventType : std::int32_t { None = 0, Default = 1, Time_Event = 2 };

    explicit Store(const Master_Store& row);

    std::int32_t Id;
    EventType eventType;
    float FeeItem;
    float FeePiggy;
    std::int32_t StartTime;
    std::int32_t EndTime;
    std::int32_t Open_Mon;
    std::int32_t Open_Tue;
    std::int32_t Open_Wed;
    std::int32_t Open_Thu;
    std::int32_t Open_Fri;
    std::int32_t Open_Sat;
    std::int32_t Open_Sun;

    std::string ItemTab_Text() const { return LocalisedText(itemTab_Text_); }
    std::string PiggyTab_Text() const { return LocalisedText(piggyTab_Text_); }
    std::string ItemSell_Text() const { return LocalisedText(itemSell_Text_); }
    std::string PiggySell_Text() const { return LocalisedText(piggySell_Text_); }

   private:
    std::string itemTab_Text_;
    std::string piggyTab_Text_;
    std::string itemSell_Text_;
    std::string piggySell_Text_;
  };

  // The fields are public and there is no id, because the settings apply to the stands as a whole
  // and come from a single row.
  class Stand {
   public:
    explicit Stand(const Master_Stand& row);

    Masked<std::int32_t> SlotCount;
    Masked<std::int32_t> SlotMax;
    MaskedEnum<Currency> SlotAddPriceType;
    Masked<std::int32_t> SlotAddPrice;
    Masked<std::int32_t> SlotAddPriceValue;
    Masked<std::int32_t> SellCancelPrice;
    Masked<std::int64_t> SystemUserID;
    Masked<std::int32_t> AdvertiseSellRate;
    Masked<std::int32_t> AdvertiseBuyRate;
    Masked<std::int32_t> AdvertiseTime;
    Masked<std::int32_t> NoAdDisplayTime;
    Masked<std::int32_t> NewspaperRefresh;
  };

  void SetMarketOpenData(const Master_MarketOpens& table);
  void SetMarketItemData(const Master_MarketItems& table);
  void SetShopItemData(const Master_Shops& table);
  void SetStoreData(const Master_Stores& table);
  void SetStandData(const Master_Stands& table);

  RowPtr<MarketItem> GetMarketItem(std::int32_t id) const { return marketItems_.Get(id); }
  // Returns a reference to the stored list, which SetMarketItemData rebuilds, so don't keep it
  // across a reload.
  const IdList& GetMarketItemIdList(std::int32_t marketId) const { return marketItemIdsByMarket_.Get(marketId); }
  RowPtr<MarketOpen> GetMarketOpen(std::int32_t id) const { return marketOpens_.Get(id); }
  // Returns the highest market id, which belongs to the tutorial's market.
  std::int32_t GetLastMarketOpenId() const { return lastMarketOpenId_; }
  // The items that are needed to open markets, highest id first.
  const IdList& GetMarketOpenRequiredItemIdList() const { return marketOpenRequiredItemIds_; }

  RowPtr<Stand> GetStand() const { return stand_; }
  RowPtr<Store> GetStore(std::int32_t id) const { return stores_.Get(id); }
  // Builds a new list on each call, so keep the result when going through it more than once.
  RowList<Store> GetStoreList() const;

  RowPtr<ShopItem> GetShopItem(std::int32_t id) const { return shopItems_.Get(id); }
  // Entries with an empty product id are not in this lookup; they can be found only by id.
  RowPtr<ShopItem> GetShopItem(const std::string& productId) const { return shopItemsByProductId_.Get(productId); }
  // Gives 0 for an unknown product, so 0 must not be shown as a real price.
  float GetShopItemPrice(const std::string& productId) const;
  std::vector<std::string> GetProductIds() const;
  // Returns the entries that a tab of the shop shows now: new entries first, then limited ones, each by priority.
  IdList GetShopItemIdList(ShopItem::Category category) const;
  // Goes by the period alone: an event may be listed here and still be hidden by its key item or
  // closed by its limit.
  IdList GetRunningEvents() const;
  bool IsShopBuyItemNew() const;
  std::string GetItemAlarmIcon() const;
  ShopItem::Category GetShopItemAlarmIconCategory() const;
  bool IsShopItemCategoryEvent(ShopItem::Category category) const;
  bool IsShopItemCategory1stBonus(ShopItem::Category category) const;
  const IdList& GetShopItemIdListForFunctionalitySort(ShopItem::FunctionalitySort sort) const {
    return shopItemIdsByFunctionSort_.Get(sort);
  }

 protected:
  void InitMarkets();

 private:
  // Shared by GetItemAlarmIcon and GetShopItemAlarmIconCategory, so that the icon and the category
  // come from the same choice of entry. Null if no entry qualifies.
  RowPtr<ShopItem> FindItemWithTopAlarm() const;

  OrderedMap<std::int32_t, RowPtr<MarketOpen>> marketOpens_;
  IdList marketOpenRequiredItemIds_;
  std::int32_t lastMarketOpenId_ = 0;
  OrderedMap<std::int32_t, RowPtr<MarketItem>> marketItems_;
  OrderedMap<std::int32_t, IdList> marketItemIdsByMarket_;
  RowPtr<Stand> stand_;
  OrderedMap<std::int32_t, RowPtr<Store>> stores_;
  OrderedMap<std::int32_t, RowPtr<ShopItem>> shopItems_;
  // This and the two id lists below are derived from shopItems_. They must be cleared and filled
  // together with it, because the list queries use the looked-up rows without a null check.
  OrderedMap<std::string, RowPtr<ShopItem>> shopItemsByProductId_;
  OrderedMap<ShopItem::Category, IdList> shopItemIdsByCategory_;
  OrderedMap<ShopItem::FunctionalitySort, IdList> shopItemIdsByFunctionSort_;
};

const MarketTables& MarketRows();

}  // namespace talvora
