#include "client/state/player/TablePlayer.hpp"

#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/state/GameData.hpp"

namespace talvora {
namespace {

class TablePlayer final : public MasterDataPlayer {
 public:
  std::uint32_t Level() const override { return static_cast<std::uint32_t>(Data().PlayerData().Level()); }
  bool CheckGoods(Currency currency, std::int64_t price) const override {
    return Data().PlayerData().CheckGoods(currency, price);
  }
  void Decrease(Currency currency, std::int32_t amount) const override {
    Data().PlayerData().DecreaseGoods(currency, amount);
  }
  std::int32_t GetItemCount(std::int32_t itemId) const override {
    return static_cast<std::int32_t>(Data().GetItemManager().GetItemCount(itemId));
  }

  std::uint32_t GetUnitLevel(std::int32_t unitId) const override {
    const auto* unit = Data().GetUnitManager().GetUnit(unitId);
    return unit ? static_cast<std::uint32_t>(unit->GetLevel()) : 1;
  }

  std::int32_t GetBuildingMapCount(std::int32_t buildingId) const override {
    return Data().GetBuildingMapCount(buildingId);
  }
  std::int32_t GetBuildingInventoryCount(std::int32_t buildingId) const override {
    return Data().GetBuildingInventoryCount(buildingId);
  }
  std::optional<std::int32_t> GetBuildingLevel(MasterData::Building::BuildingType type) const override {
    const auto* building = Data().GetOwnBuilding(type);
    return building ? std::optional(building->Level) : std::nullopt;
  }

  std::optional<std::int32_t> GetOnlyBuildingLevel(std::int32_t buildingId) const override {
    const auto& copies = Data().GetOwnBuildings(buildingId);
    return copies.size() == 1 ? std::optional(copies.front()->Level) : std::nullopt;
  }
  bool IsBushUnlocked(std::int32_t bushId) const override { return Data().IsUnlockedBush(bushId); }

  std::vector<std::int32_t> GetGroups(MasterData::AchievementType type) const override {
    return Data().GetGroups(type);
  }

  std::int32_t GetShopPurchaseInfoCount(std::int32_t shopId) const override {
    return Data().GetShopPurchaseInfoCount(shopId);
  }
  std::int32_t GetShopPurchaseInfoTodayCount(std::int32_t shopId) const override {
    return Data().GetShopPurchaseInfoTodayCount(shopId);
  }
  std::int32_t GetShopPurchaseInfoPeriodCount(std::int32_t shopId, DateTime begin, DateTime end) const override {
    return Data().GetShopPurchaseInfoPeriodCount(shopId, begin, end);
  }
  DateTime GetShopPurchaseInfoLastTime(std::int32_t shopId) const override {
    return Data().GetShopPurchaseInfoLastTime(shopId);
  }

 private:
  static GameData& Data() { return GameData::Instance(); }
};

}  // namespace

std::shared_ptr<const MasterDataPlayer> MakeTablePlayer() { return std::make_shared<TablePlayer>(); }

}  // namespace talvora
