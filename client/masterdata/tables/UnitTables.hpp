#pragma once

#include <algorithm>

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct Master_Unit;
struct Master_UnitDriverSkillUpgrade;
struct Master_UnitDriverSkillUpgrades;
struct Master_UnitUpgrade;
struct Master_UnitUpgrades;
struct Master_Units;

// The birds that the player trains, their levels, and the levels of their skills as cart drivers.
class UnitTables {
 public:
  class Unit {
   public:
    explicit Unit(const Master_Unit& row);

    std::int32_t GetId() const { return id_; }
    std::string GetName() const { return LocalisedText(name_); }
    std::string GetDescription() const { return LocalisedText(description_); }
    FighterRole GetRole() const { return role_; }
    FighterTier GetTier() const { return tier_; }
    std::int32_t GetAliveGoldReward() const { return aliveGoldReward_; }
    std::int32_t GetMaxLevel() const { return maxLevel_; }
    std::int32_t GetSkillId() const { return skillId_; }
    float GetShadowScale() const { return shadowScale_; }
    const std::string& GetShadowCenter() const { return shadowCenter_; }
    const std::string& GetDriverSkillCoolEffect() const { return driverSkillCoolEffect_; }
    const std::string& GetDriverSkillReadyEffect() const { return driverSkillReadyEffect_; }
    const std::string& GetDriverSkillCastEffect() const { return driverSkillCastEffect_; }
    const std::string& GetDisappearEffect() const { return disappearEffect_; }
    float GetInventoryUnitScale() const { return inventoryUnitScale_; }

   private:
    Masked<std::int32_t> id_;
    std::string name_;
    std::string description_;
    FighterRole role_;
    FighterTier tier_;
    Masked<std::int32_t> aliveGoldReward_;
    Masked<std::int32_t> maxLevel_;
    Masked<std::int32_t> skillId_;
    float shadowScale_;
    std::string shadowCenter_;
    std::string driverSkillCoolEffect_;
    std::string driverSkillReadyEffect_;
    std::string driverSkillCastEffect_;
    std::string disappearEffect_;
    float inventoryUnitScale_;
  };

  class UnitUpgrade {
   public:
    explicit UnitUpgrade(const Master_UnitUpgrade& row);

    std::int32_t GetId() const { return id_; }
    std::uint32_t GetLevel() const { return level_; }
    std::int32_t GetStr() const { return str_; }
    std::int32_t GetHp() const { return hp_; }
    float GetSpd() const { return spd_; }
    float GetAgi() const { return agi_; }
    float GetCooltime() const { return cooltime_; }
    std::uint32_t GetProducePrice() const { return producePrice_; }
    std::uint32_t GetProduceTime() const { return produceTime_; }
    std::uint32_t GetProduceCompletePrice() const { return produceCompletePrice_; }
    Currency GetUpgradeCurrency() const { return upgradeCurrency_; }
    std::uint32_t GetUpgradePrice() const { return upgradePrice_; }
    std::int32_t GetUpgradeExp() const { return upgradeExp_; }
    std::int32_t GetBattleScore() const { return battleScore_; }
    const std::string& GetResourceName() const { return resourceName_; }
    const std::string& GetDriverResourceName() const { return driverResourceName_; }
    std::int32_t GetUnitMakingCount() const { return unitMakingCount_; }
    std::int32_t GetBuildingLevel() const { return buildingLevel_; }
    const std::string& GetSummonSound() const { return summonSound_; }

   private:
    std::int32_t id_;
    std::uint32_t level_;
    std::int32_t str_;
    std::int32_t hp_;
    float spd_;
    float agi_;
    float cooltime_;
    std::uint32_t producePrice_;
    std::uint32_t produceTime_;
    std::uint32_t produceCompletePrice_;
    Currency upgradeCurrency_;
    std::uint32_t upgradePrice_;
    std::int32_t upgradeExp_;
    std::int32_t battleScore_;
    std::string resourceName_;
    std::string driverResourceName_;
    std::int32_t unitMakingCount_;
    std::int32_t buildingLevel_;
    std::string summonSound_;
  };

  class UnitDriverSkillUpgrade {
   public:
    explicit UnitDriverSkillUpgrade(const Master_UnitDriverSkillUpgrade& row);

    Masked<std::int32_t> Id;
    Masked<std::int32_t> BuildingLevel;
    Masked<std::int32_t> UpgradeItemId;
    Masked<std::int32_t> UpgradeItemCount;
    Masked<std::uint32_t> SkillLevel;
    Masked<std::int32_t> DriverUpgradeGold;
    Masked<std::int32_t> DriverUpgradeExp;
    Masked<std::int32_t> DriverSkillStr;
    Masked<std::int32_t> UseGold;
    Masked<std::int32_t> SkillId;
    Masked<std::int32_t> SkillRequiredUnitCount;
    float Range;
    Masked<std::int32_t> Abt;

    // Returns how many birds must be aboard: at least one, even if the skill uses up none.
    std::int32_t GetNeededAboard() const { return std::max<std::int32_t>(SkillRequiredUnitCount, 1); }
    std::string SkillName() const { return LocalisedText(skillName_); }
    std::string Description() const { return LocalisedText(description_); }
    std::string SpecDescription() const { return LocalisedText(specDescription_); }

   private:
    std::string skillName_;
    std::string description_;
    std::string specDescription_;
  };

  void SetUnitData(const Master_Units& table);
  void SetUnitUpgradeData(const Master_UnitUpgrades& table);
  void SetUnitSkillUpgradeData(const Master_UnitDriverSkillUpgrades& table);

  RowPtr<Unit> GetUnit(std::int32_t id) const { return units_.Get(id); }
  const RowList<Unit>& GetUnitList() const { return unitList_; }
  RowPtr<UnitUpgrade> GetUnitUpgrade(std::int32_t id, std::uint32_t level) const {
    return unitUpgrades_.Get(id).Get(level);
  }
  // Returns one row for each bird that this level of the bird camp unlocks or improves: level 1 for a new bird,
  // otherwise the highest new level.
  RowList<UnitUpgrade> GetUnitUpgradeByBuildingLevel(std::int32_t buildingLevel) const;
  RowPtr<UnitDriverSkillUpgrade> GetUnitSkillUpgrade(std::int32_t id, std::uint32_t level) const {
    return unitSkillUpgrades_.Get(id).Get(level);
  }

  // For debugging: reads the row of every bird.
  void TestUnit() const;

 protected:
  void InitUnits();

 private:
  OrderedMap<std::int32_t, RowPtr<Unit>> units_;
  RowList<Unit> unitList_;
  OrderedMap<std::int32_t, OrderedMap<std::uint32_t, RowPtr<UnitUpgrade>>> unitUpgrades_;
  OrderedMap<std::int32_t, OrderedMap<std::uint32_t, RowPtr<UnitDriverSkillUpgrade>>> unitSkillUpgrades_;
};

const UnitTables& UnitRows();

}  // namespace talvora
