#include "client/state/player/TablePlayer.hpp"

#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora {
namespace {

class TablePlayer final : public MasterDataPlayer {
 public:
  std::uint32_t Level() const override { return static_cast<std::uint32_t>(Self().Level()); }
  bool CheckGoods(Currency currency, std::int64_t price) const override { return Self().CheckGoods(currency, price); }
  void Decrease(Currency currency, std::int32_t amount) const override { Self().DecreaseGoods(currency, amount); }
  std::int32_t GetItemCount(std::int32_t itemId) const override {
    return static_cast<std::int32_t>(Items().GetItemCount(itemId));
  }

  std::uint32_t GetUnitLevel(std::int32_t unitId) const override {
    const auto* unit = Units().GetUnit(unitId);
    return unit ? static_cast<std::uint32_t>(unit->GetLevel()) : 1;
  }

  std::int32_t GetBuildingMapCount(std::int32_t buildingId) const override {
    return Buildings().GetBuildingMapCount(buildingId);
  }
  std::int32_t GetBuildingInventoryCount(std::int32_t buildingId) const override {
    return Buildings().GetBuildingInventoryCount(buildingId);
  }
  std::optional<std::int32_t> GetBuildingLevel(BuildingTables::Building::BuildingType type) const override {
    const auto* building = Buildings().GetOwnBuilding(type);
    return building ? std::optional(building->Level) : std::nullopt;
  }

  std::optional<std::int32_t> GetOnlyBuildingLevel(std::int32_t buildingId) const override {
    const auto& copies = Buildings().GetOwnBuildings(buildingId);
    return copies.size() == 1 ? std::optional(copies.front()->Level) : std::nullopt;
  }
  bool IsBushUnlocked(std::int32_t bushId) const override { return Bushes().IsUnlockedBush(bushId); }

  std::vector<std::int32_t> GetGroups(AchievementTables::AchievementType type) const override {
    return Achievements().GetGroups(type);
  }

  std::int32_t GetShopPurchaseInfoCount(std::int32_t shopId) const override {
    return History().GetShopPurchaseInfoCount(shopId);
  }
  std::int32_t GetShopPurchaseInfoTodayCount(std::int32_t shopId) const override {
    return History().GetShopPurchaseInfoTodayCount(shopId);
  }
  std::int32_t GetShopPurchaseInfoPeriodCount(std::int32_t shopId, DateTime begin, DateTime end) const override {
    return History().GetShopPurchaseInfoPeriodCount(shopId, begin, end);
  }
  DateTime GetShopPurchaseInfoLastTime(std::int32_t shopId) const override {
    return History().GetShopPurchaseInfoLastTime(shopId);
  }

 private:
};

}  // namespace

std::shared_ptr<const MasterDataPlayer> MakeTablePlayer() { return std::make_shared<TablePlayer>(); }

}  // namespace talvora
