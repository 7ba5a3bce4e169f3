#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/Currency.hpp"
#include "client/masterdata/RowKinds.hpp"

namespace talvora {

// The player's values that the tables' conditions depend on. The defaults describe a new player. The player's state and
// tests override them.
class MasterDataPlayer {
 public:
  virtual ~MasterDataPlayer() = default;

  // The current time, which some conditions depend on.
  virtual DateTime UtcTime() const { return Timer::GetUtcDateTime(); }
  std::int64_t Now() const { return static_cast<std::int64_t>(Timer::ConvertDateTimeToUnixTime(UtcTime())); }
  virtual std::uint32_t Level() const { return 1; }
  virtual std::int64_t GetGoods(Currency) const { return 0; }
  // True if the player can pay the price. Always true for Currency::None.
  bool CheckGoods(Currency currency, std::int64_t price) const {
    return currency == Currency::None || GetGoods(currency) >= price;
  }
  virtual void Decrease(Currency, std::int32_t /*amount*/) const {}
  virtual std::int32_t GetItemCount(std::int32_t /*itemId*/) const { return 0; }

  // Returns 1 if the player doesn't have the bird.
  virtual std::uint32_t GetUnitLevel(std::int32_t /*unitId*/) const { return 1; }

  // The next two functions count the buildings with this id: in the village, and in the inventory.
  virtual std::int32_t GetBuildingMapCount(std::int32_t /*buildingId*/) const { return 0; }
  virtual std::int32_t GetBuildingInventoryCount(std::int32_t /*buildingId*/) const { return 0; }
  // Returns the level of the player's first building of this type, if there is one.
  virtual std::optional<std::int32_t> GetBuildingLevel(BuildingType) const { return {}; }
  // Returns the level of the building with this id. Empty unless the player has exactly one such building.
  virtual std::optional<std::int32_t> GetOnlyBuildingLevel(std::int32_t /*buildingId*/) const { return {}; }
  virtual bool IsBushUnlocked(std::int32_t /*bushId*/) const { return false; }

  // Similar missions form a group. Returns the groups of the player's current missions of this type.
  virtual std::vector<std::int32_t> GetGroups(AchievementType) const { return {}; }

  // Return how often the player has bought a shop entry: in total, today, or from `begin` up to but not including `end`
  // (local time of the game).
  virtual std::int32_t GetShopPurchaseInfoCount(std::int32_t /*shopId*/) const { return 0; }
  virtual std::int32_t GetShopPurchaseInfoTodayCount(std::int32_t /*shopId*/) const { return 0; }
  virtual std::int32_t GetShopPurchaseInfoPeriodCount(std::int32_t /*shopId*/, DateTime /*begin*/,
                                                      DateTime /*end*/) const {
    return 0;
  }
  // Returns when the player last bought the entry, in UTC, or 1970-01-01 if never.
  virtual DateTime GetShopPurchaseInfoLastTime(std::int32_t /*shopId*/) const { return {}; }
};

const MasterDataPlayer& CurrentPlayer();

}  // namespace talvora
