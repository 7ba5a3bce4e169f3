#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/Currency.hpp"
#include "client/masterdata/RowKinds.hpp"

namespace talvora {

// What the tables ask about the player. His state overrides all of it; a test overrides what it needs.
class MasterDataPlayer {
 public:
  virtual ~MasterDataPlayer() = default;

  // When he acts.
  virtual DateTime UtcTime() const { return Timer::GetUtcDateTime(); }
  std::int64_t Now() const { return static_cast<std::int64_t>(Timer::ConvertDateTimeToUnixTime(UtcTime())); }
  virtual std::uint32_t Level() const { return 1; }
  virtual std::int64_t GetGoods(Currency) const { return 0; }
  // True for Currency::None.
  bool CheckGoods(Currency currency, std::int64_t price) const {
    return currency == Currency::None || GetGoods(currency) >= price;
  }
  virtual void Decrease(Currency, std::int32_t /*amount*/) const {}
  virtual std::int32_t GetItemCount(std::int32_t /*itemId*/) const { return 0; }

  // Of a bird that he has; 1 for others.
  virtual std::uint32_t GetUnitLevel(std::int32_t /*unitId*/) const { return 1; }

  // Copies that stand in the village, and that wait in the inventory.
  virtual std::int32_t GetBuildingMapCount(std::int32_t /*buildingId*/) const { return 0; }
  virtual std::int32_t GetBuildingInventoryCount(std::int32_t /*buildingId*/) const { return 0; }
  // Of the first building of the type.
  virtual std::optional<std::int32_t> GetBuildingLevel(BuildingType) const { return {}; }
  // Of the building with that id; none unless he has exactly one.
  virtual std::optional<std::int32_t> GetOnlyBuildingLevel(std::int32_t /*buildingId*/) const { return {}; }
  virtual bool IsBushUnlocked(std::int32_t /*bushId*/) const { return false; }

  // The groups of the missions that he has now.
  virtual std::vector<std::int32_t> GetGroups(AchievementType) const { return {}; }

  // What he bought of a shop entry: ever, today, or from `begin` until before `end` (game local time).
  virtual std::int32_t GetShopPurchaseInfoCount(std::int32_t /*shopId*/) const { return 0; }
  virtual std::int32_t GetShopPurchaseInfoTodayCount(std::int32_t /*shopId*/) const { return 0; }
  virtual std::int32_t GetShopPurchaseInfoPeriodCount(std::int32_t /*shopId*/, DateTime /*begin*/,
                                                      DateTime /*end*/) const {
    return 0;
  }
  // UTC; 1970 for never.
  virtual DateTime GetShopPurchaseInfoLastTime(std::int32_t /*shopId*/) const { return {}; }
};

const MasterDataPlayer& CurrentPlayer();

}  // namespace talvora
