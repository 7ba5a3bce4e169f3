#pragma once

#include <array>

#include "client/masterdata/OrderedMap.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "engine/base/Masked.hpp"

namespace talvora {

struct Master_Building;
struct Master_BuildingAdd;
struct Master_BuildingAdds;
struct Master_BuildingUpgrade;
struct Master_BuildingUpgrades;
struct Master_Buildings;
struct Master_UnlockData;
struct Master_UnlockDatas;

class BuildingAddRow;

class BuildingRow {
 public:
  enum class FactoryIdType : std::int32_t {
    Lumbermill = 1000,
    Workshop = 1100,
    Kitchen = 1200,
    Craftshop = 1300,
    Forge = 1400,
    Lab = 1500,
  };
  enum class InventoryType : std::int32_t { None = 0, Building = 1, Deco = 2 };
  enum class Shape : std::int32_t { Building = 0, Deco = 1 };
  enum class BuyType : std::int32_t { None = 0, Building = 1, Deco = 2 };
  enum class UpgradeType : std::int32_t { None = 0, Time = 1, Ability = 2 };
  enum class AddType : std::int32_t { None = 0, BuildingAdd = 1 };
  enum class BuildResult : std::int32_t {
    Success = 0,
    ErrorPlayerLevelLimit = 1,
    ErrorBuildLimit = 2,
    ErrorBuyTypeNone = 3,
  };

  explicit BuildingRow(const Master_Building& row);

  Masked<std::int32_t> Price;
  Masked<std::int32_t> AddPrice;
  Masked<std::int32_t> Time;
  Masked<std::int32_t> CompletePrice;
  Rewards RewardItems;
  std::int32_t Active;
  std::int32_t BuildingId;
  BuildingType Type;
  std::string Name;
  ItemGroupKind ItemGroupId;
  InventoryType Inventory;
  std::int32_t Activation;
  Currency ActivationPriceType;
  std::int32_t ActivationPrice;
  std::int32_t ActivationLevel;
  BuyType Buy;
  Currency PriceType;
  AddType AddTypes;
  Currency AddPriceType;
  std::int32_t AddPriceValue;
  UpgradeType Upgrade;
  std::int32_t MaxCount;
  std::int32_t PlayerLevelLimit;
  std::int32_t SizeWidth;
  std::int32_t SizeHeight;
  std::int32_t TerrainType;
  bool IsMove;
  bool IsRotation;
  std::string Text;
  std::string InactivationFileName01;
  std::string InactivationFileName02;
  std::string InactivationEffectName;
  std::string FileName;
  std::string IconName;
  std::string ShadowName;
  std::string ConstructionName;
  std::string ConstructionShadowName;

  bool IsDeco() const { return Type >= BuildingType::Deco_Road && Type <= BuildingType::Deco_Tree; }
  bool IsDecoLink() const { return Type == BuildingType::Deco_Road || Type == BuildingType::Deco_Wall; }
  Shape ShapeType() const { return IsDeco() ? Shape::Deco : Shape::Building; }
  std::string GetResourcePath() const { return IsDeco() ? "Deco/" : "Building/"; }
  std::string GetResourceFullPath() const { return GetResourcePath() + FileName; }

  // These values depend on how many buildings of this kind the player owns. Pass 1 for the first building, 2 for the
  // second, and so on.
  Currency GetPriceType(std::int32_t count) const;
  std::int32_t GetPrice(std::int32_t count) const;
  std::int32_t GetTime(std::int32_t count) const;
  std::int32_t GetCompletePrice(std::int32_t count) const;
  const Rewards& GetRewardItems(std::int32_t count) const;
  std::int32_t GetRewardItemCount(std::int32_t count) const {
    return static_cast<std::int32_t>(GetRewardItems(count).Count());
  }
  // Null if the index is out of range.
  const Rewards::Reward* GetRewardItem(std::int32_t count, std::int32_t index) const {
    return GetRewardItems(count).Item(index);
  }

  std::int32_t GetWidth(BuildingRotation rotate) const;
  std::int32_t GetHeight(BuildingRotation rotate) const;
  std::int32_t GetSlotCount(std::int32_t level) const;
  std::string GetShadowName(std::int32_t level) const;

  // These functions depend on the current player.
  bool IsPlayerLevelLimit() const;
  bool IsBuildLimit() const;
  std::int32_t GetNextLevelIncreament() const;
  std::int32_t GetLevelLimit() const;
  BuildResult IsBuild() const;

 private:
  // Returns the row with the prices of the player's `count`-th building of this kind. Null if it costs the same as the
  // first.
  const BuildingAddRow* FindCopyRow(std::int32_t count) const;
};

class BuildingAddRow {
 public:
  explicit BuildingAddRow(const Master_BuildingAdd& row);

  Masked<std::int32_t> Price;
  Masked<std::int32_t> Time;
  Masked<std::int32_t> CompletePrice;
  Rewards RewardItems;
  std::int32_t BuildingId;
  Currency PriceType;
  std::int32_t AddCount;
};

class BuildingUpgradeRow {
 public:
  enum class UpgradeType : std::int32_t { Fixed = 1, Item = 2 };
  struct ItemData {
    std::int32_t Id, Count;
  };

  explicit BuildingUpgradeRow(const Master_BuildingUpgrade& row);

  Masked<std::int32_t> UpgradePrice;
  std::array<ItemData, 4> UpgradeItems;
  Masked<std::int32_t> Time;
  Masked<std::int32_t> CompletePrice;
  Masked<std::int32_t> SlotAddPrice;
  Rewards RewardItems;
  std::int32_t Active;
  std::int32_t BuildingId;
  std::string Name;
  std::int32_t BuildingLevel;
  std::int32_t UpgradeBuildingId;
  Currency UpgradePriceType;
  std::int32_t Ability01;
  std::int32_t Ability02;
  std::int32_t Ability03;
  std::int32_t UpgradePiggyId;
  std::int32_t UpgradePiggyCount;
  std::int32_t PlayerLevelLimit;
  std::int32_t SizeWidth;
  std::int32_t SizeHeight;
  std::int32_t SlotCount;
  std::int32_t SlotMax;
  std::int32_t SlotAddType;
  Currency SlotAddPriceType;
  std::int32_t SlotAddPriceValue;
  std::string IconName;
  std::string ResourceName;
  std::string ShadowName;

  std::int32_t GetWidth(BuildingRotation rotate) const;
  std::int32_t GetHeight(BuildingRotation rotate) const;
  // True if the player can pay for the upgrade.
  bool IsUpgrade() const;
};

// Buildings and decorations, their prices and upgrades, and how many of them a player may have.
class BuildingTables {
 public:
  // For each player level, the number of buildings with the id `Index` that the village may have. If UnlockType is
  // Piggy, the number of unlocked kinds of piggies.
  class UnlockData {
   public:
    enum class Type : std::int32_t { Piggy = 1, Building = 2 };
    static constexpr std::int32_t MaxLevel = 60;

    explicit UnlockData(const Master_UnlockData& row);

    Masked<std::int32_t> Index;
    std::array<std::int32_t, MaxLevel> Levels;
    Type UnlockType;

    // Returns how many buildings, or kinds of piggies, a player of this level can have. Levels above MaxLevel have the
    // same limit as MaxLevel.
    std::int32_t GetLimitCount(std::int32_t level) const;
    // Returns the next player level that allows more buildings or piggies, or 0 if there is none.
    std::int32_t GetNextLevelIncreament(std::int32_t level) const;
    // Returns the player level that unlocks the kind of piggy with this unlock id, or 0 if there is none.
    std::int32_t GetMinimumLevel(std::int32_t unlockId) const;
  };

  void SetBuildingData(const Master_Buildings& table);
  void SetBuildingUpgradeData(const Master_BuildingUpgrades& table);
  void SetBuildingAddData(const Master_BuildingAdds& table);
  void SetUnlockData(const Master_UnlockDatas& table);

  const OrderedMap<std::int32_t, RowPtr<BuildingRow>>& BuildingDatas() const { return buildings_; }
  RowPtr<BuildingRow> GetBuildingData(std::int32_t buildingId) const { return buildings_.Get(buildingId); }
  RowPtr<BuildingRow> GetBuildingData(BuildingType buildingType, ItemGroupKind groupId) const;
  // Returns the buildings that are unlocked at exactly this player level.
  RowList<BuildingRow> GetUnlockBuilding(std::int32_t level) const;

  // Returns the prices of the player's `count`-th building of this kind. Null if it costs the same as the first.
  RowPtr<BuildingAddRow> GetBuildingAdd(std::int32_t id, std::int32_t count) const {
    return buildingAdds_.Get(id).Get(count);
  }

  RowPtr<BuildingUpgradeRow> GetBuildingUpgrade(std::int32_t id, std::uint32_t level) const {
    return buildingUpgrades_.Get(id).Get(level);
  }
  std::string GetBuildingUpgradeName(std::int32_t id, std::uint32_t level) const;
  std::int32_t GetBuildingUpgradeMaxLevel(std::int32_t buildingId) const {
    return static_cast<std::int32_t>(buildingUpgrades_.Get(buildingId).Size());
  }
  // For each building, returns the highest upgrade that the player unlocks by reaching this level.
  RowList<BuildingUpgradeRow> GetBuildingUpgradeByPlayerLevel(std::int32_t level) const;

  const OrderedMap<std::int32_t, RowPtr<UnlockData>>& UnlockDatas() const { return unlocks_; }
  RowPtr<UnlockData> GetUnlockData(std::int32_t index) const { return unlocks_.Get(index); }
  std::int32_t GetUnlockLimitCount(std::int32_t index, std::uint32_t level) const;
  std::int32_t GetUnlockNextLevelIncreament(std::int32_t index, std::int32_t level) const;
  // Returns the buildings whose maximum number changes at this player level.
  RowList<UnlockData> GetChangeBuldingLimitList(std::int32_t level) const;

 protected:
  void InitBuildings();

 private:
  OrderedMap<std::int32_t, RowPtr<BuildingRow>> buildings_;
  OrderedMap<std::int32_t, OrderedMap<std::int32_t, RowPtr<BuildingAddRow>>> buildingAdds_;
  OrderedMap<std::int32_t, OrderedMap<std::uint32_t, RowPtr<BuildingUpgradeRow>>> buildingUpgrades_;
  OrderedMap<std::int32_t, RowPtr<UnlockData>> unlocks_;
};

const BuildingTables& BuildingRows();

}  // namespace talvora
