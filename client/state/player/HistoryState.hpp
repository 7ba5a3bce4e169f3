#pragma once

#include <cstdint>
#include <map>
#include <unordered_map>
#include <vector>

#include "client/foundation/time/Timer.hpp"
#include "client/protocol/messages/events/EventTypes.hpp"
#include "engine/base/Masked.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

namespace GameEventSystem {
struct ActionHistory;
}
struct Proto_ShopPurchaseInfo;
struct ShopPurchaseListResponse;

// What the player has done so far: the actions that quests and achievements count, purchases in the shop, and today's
// uses of the cart's paid functions, such as the boost.
class HistoryState {
 public:
  using ActionTypes = GameEventSystem::ActionTypes;

  // `param1` is -1 for actions that are counted without a parameter.
  void SetActionHistory(const GameEventSystem::ActionHistory& history);
  std::int64_t GetActionCount(ActionTypes type, std::int32_t param1) const;
  const auto& GetActionCounts() const { return actions_; }  // by type and parameter
  void SetActionCount(ActionTypes type, std::int32_t param1, std::int64_t count);
  void IncreaseActionCount(ActionTypes type, std::int32_t param1, std::int64_t amount);

  struct ShopPurchaseInfo {
    std::int32_t ShopItemId = 0;
    DateTime BuyDateTime;  // UTC
  };
  // Raised after a purchase, when daily limits are reset, and when a special offer starts or ends.
  Signal<> OnChangeBuyHistory;
  void SetShopPurchaseInfoData(const ShopPurchaseListResponse& answer);
  void AddShopPurchaseInfo(std::int32_t shopItemId, DateTime buyDateTime);
  std::int32_t GetShopPurchaseInfoCount(std::int32_t shopItemId) const;
  std::int32_t GetShopPurchaseInfoTodayCount(std::int32_t shopItemId) const;
  // Counts purchases from `start` up to but not including `end`, both in game local time.
  std::int32_t GetShopPurchaseInfoPeriodCount(std::int32_t shopItemId, DateTime start, DateTime end) const;
  // Returns the time of the last purchase in UTC, or 1970 if the player has never bought the item.
  DateTime GetShopPurchaseInfoLastTime(std::int32_t shopItemId) const;

  // The cart's paid functions, such as the boost, have a first price until a daily limit is reached, and then a second
  // price. Counts today's uses at the first price.
  class FunctionManager {
   public:
    // Times are in Unix seconds.
    void SetFunctionData(std::int32_t id, std::int32_t priceType01UseCount, std::uint64_t priceType01UseTime);
    void IncreaseFunctionPriceType01UseCount(std::int32_t id, std::uint64_t priceType01UseTime);
    std::int32_t GetFunctionPriceType01UseCount(std::int32_t id) const;

   private:
    struct Function {
      Masked<std::int32_t> UseCount;
      DateTime UseTime;  // game local time
    };
    std::map<std::int32_t, Function> functions_;
  };
  FunctionManager& GetFunctionManager() { return functions_; }

 protected:
  void ResetHistory();

 private:
  const std::vector<ShopPurchaseInfo>& PurchasesOf(std::int32_t shopItemId) const;

  std::unordered_map<std::int32_t, std::unordered_map<std::int32_t, std::int64_t>> actions_;
  std::unordered_map<std::int32_t, std::vector<ShopPurchaseInfo>> purchases_;
  FunctionManager functions_;
};

HistoryState& History();

}  // namespace talvora
