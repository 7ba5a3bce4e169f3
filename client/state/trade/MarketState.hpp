#pragma once

#include <map>
#include <vector>

#include "client/masterdata/tables/MarketTables.hpp"
#include "client/state/rules/Trading.hpp"
#include "engine/scene/Ref.hpp"

namespace talvora {

struct MarketDataResponse;
struct Proto_MarketItemInfo;

// The types that make up the village's trade market. MarketManager owns the open market.
class MarketState {
 public:
  using PriceEvent = MarketTables::MarketOpen::PriceEvent;

  // An item for sale: its price, its stock, and how many the player holds.
  class MarketItem : public Tracked {
   public:
    MarketItem(std::int32_t id, std::uint32_t count, bool isLocked, std::uint32_t unlockGemPrice,
               std::uint32_t defaultPrice);

    std::int32_t GetId() const { return id_; }
    const RowPtr<MarketTables::MarketItem>& GetMarketItemData() const { return row_; }
    std::uint32_t GetCount() const { return count_; }  // available for the player to buy
    void SetCount(std::uint32_t count) { count_ = count; }
    std::uint64_t GetInitialCount() const { return std::uint64_t{count_} + holding_.Count; }
    bool IsLocked() const { return isLocked_; }
    void Unlock() { isLocked_ = false; }
    std::uint32_t GetUnlockGemPrice() const { return unlockGemPrice_; }

    void ChangePriceData(std::uint32_t count, std::uint32_t previousPrice, std::uint32_t currentPrice,
                         PriceEvent priceEvent);
    std::uint32_t GetDefaultPrice() const { return defaultPrice_; }
    std::uint32_t GetPreviousPrice() const { return previousPrice_; }
    std::uint32_t GetCurrentPrice() const { return currentPrice_; }
    PriceEvent GetCurrentPriceEvent() const { return priceEvent_; }
    // The change since the previous price, as a fraction of that price. 0 if there is no previous price.
    float GetCurrentPriceChangeRate() const;

    std::uint32_t GetPurchaseCount() const { return holding_.Count; }
    std::uint32_t GetPurchaseUnitPrice() const { return holding_.UnitPrice; }  // average price that the player paid
    void SetPurchase(std::uint32_t count, std::uint32_t unitPrice) { holding_ = {count, unitPrice}; }

    // True if the market is open and the player has enough gold.
    bool IsPurchasePossible(std::uint32_t price, std::uint32_t count) const;
    // Call after the server has confirmed the trade.
    void Purchase(std::uint32_t price, std::uint32_t count);
    MarketSale Sell(std::uint32_t price, std::uint32_t count, float taxRate);

   private:
    RowPtr<MarketTables::MarketItem> row_;
    Masked<std::int32_t> id_;
    Masked<std::uint32_t> count_;
    bool isLocked_;
    Masked<std::uint32_t> unlockGemPrice_, defaultPrice_, previousPrice_, currentPrice_;
    PriceEvent priceEvent_ = PriceEvent::None;
    MarketHolding holding_;
  };

  class Market {
   public:
    Market(std::int32_t marketOpenId, std::uint64_t openTime);

    std::int32_t GetId() const { return id_; }
    // Times are in Unix seconds.
    std::uint64_t GetOpenTime() const { return openTime_; }
    std::uint64_t GetCloseTime() const;
    std::uint64_t GetCloseRemainTime() const;  // seconds

    // The market's remaining time doesn't decrease during a pause.
    void Pause();
    void Resume();
    bool IsPaused() const { return isPaused_; }
    std::uint64_t GetPauseTime() const { return pauseTime_; }          // when the last pause began
    std::uint64_t GetPauseDuration() const { return pauseDuration_; }  // total of all finished pauses, in seconds

    // Replaces all data with the server's.
    void SetMarketData(const MarketDataResponse& answer);
    void ChangePrices(const std::vector<Proto_MarketItemInfo>& infos);
    // Does nothing if the market already has this item.
    void AddMarketItem(const MarketItem& item);
    MarketItem* GetMarketItem(std::int32_t id);  // null if not found
    void RemoveAllMarketItem();
    // Sorts unlocked items before locked ones, and cheap items before expensive ones.
    void SortMarketItemIdList();
    const std::vector<std::int32_t>& GetMarketItemIdList() const { return itemIds_; }
    std::int32_t GetMarketItemCount() const { return static_cast<std::int32_t>(itemIds_.size()); }

    // Call after the server has confirmed the trade. `price` is per item.
    void PurchaseMarketItem(std::int32_t id, std::uint32_t count, std::uint32_t price);
    void SellMarketItem(std::int32_t id, std::uint32_t count, std::uint32_t price);
    void SellAllMarketItem();

    float GetDefaultTax() const;  // as a fraction of the price
    // The player's profit so far, and the tax that the player has paid.
    std::int64_t GetIncome() const { return income_; }
    void SetIncome(std::int64_t income) { income_ = income; }
    std::uint64_t GetTax() const { return tax_; }
    void SetTax(std::uint64_t tax) { tax_ = tax; }
    // True if there is anything to show on the result screen.
    bool IsShowResult() const { return isShowResult_; }
    void SetShowResult(bool isShowResult) { isShowResult_ = isShowResult; }
    bool IsTutorial() const;

   private:
    RowPtr<MarketTables::MarketOpen> row_;
    Masked<std::int32_t> id_;
    Masked<std::uint64_t> openTime_, pauseTime_, pauseDuration_;
    bool isPaused_ = false;
    std::map<std::int32_t, MarketItem> items_;
    std::vector<std::int32_t> itemIds_;
    Masked<std::int64_t> income_;
    Masked<std::uint64_t> tax_;
    bool isShowResult_ = false;
  };

  // The income and tax of a market that has closed.
  class MarketReward {
   public:
    void Init(std::int64_t income, std::uint64_t tax) { income_ = income, tax_ = tax; }
    std::int64_t GetIncome() const { return income_; }
    std::uint64_t GetTax() const { return tax_; }

   private:
    Masked<std::int64_t> income_;
    Masked<std::uint64_t> tax_;
  };
};

}  // namespace talvora
