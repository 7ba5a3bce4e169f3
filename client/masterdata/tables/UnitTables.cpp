#include "client/masterdata/tables/UnitTables.hpp"

#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Units.hpp"

namespace talvora {

UnitTables::Unit::Unit(const Master_Unit& row)
    : id_(row.UnitId),
      name_(row.UnitName),
      description_(row.UnitString),
      role_{row.Role},
      tier_{row.Tier},
      aliveGoldReward_(row.UnitGoldstar),
      maxLevel_(row.UnitLevelMax),
      skillId_(row.Skill),
      shadowScale_(row.ShadowScale),
      shadowCenter_(row.ShadowCenter),
      driverSkillCoolEffect_(row.DriverSkillCoolEffect),
      driverSkillReadyEffect_(row.DriverSkillReadyEffect),
      driverSkillCastEffect_(row.DriverSkillCastEffect),
      disappearEffect_(row.DieEffect),
      inventoryUnitScale_(row.UnitSize) {}

UnitTables::UnitUpgrade::UnitUpgrade(const Master_UnitUpgrade& row)
    : id_(row.UnitId),
      level_(row.UnitLevel),
      str_(row.UnitStr),
      hp_(row.UnitHp),
      spd_(row.UnitSpeed),
      agi_(row.UnitAgility),
      cooltime_(row.CoolTime),
      producePrice_(row.UnitMakingPrice),
      produceTime_(row.UnitMakingTime),
      produceCompletePrice_(row.Complete_Price),
      upgradeCurrency_{row.UnitUpgradeResorces},
      upgradePrice_(row.UnitUpgradePrice),
      upgradeExp_(row.RewardExp),
      battleScore_(row.UnitScore),
      resourceName_(row.UnitFileName),
      driverResourceName_(row.DriverFileName),
      unitMakingCount_(row.UnitMakingCount),
      buildingLevel_(row.BuildingLevel),
      summonSound_(row.UnitSound) {}

UnitTables::UnitDriverSkillUpgrade::UnitDriverSkillUpgrade(const Master_UnitDriverSkillUpgrade& row)
    : Id(row.UnitId),
      BuildingLevel(row.BuildingLevel),
      UpgradeItemId(row.UpgradeItemId),
      UpgradeItemCount(row.UpgradeItemCount),
      SkillLevel(row.UnitSkillLevel),
      DriverUpgradeGold(row.DriverUpgradeGoldStar),
      DriverUpgradeExp(row.RewardExp),
      DriverSkillStr(row.DriverSkillStr),
      UseGold(row.UseGoldStar),
      SkillId(row.Skill),
      SkillRequiredUnitCount(row.UseUnitCount),
      Range(row.UI_SkillRange),
      Abt(row.UI_SkillAbt),
      skillName_(row.SkillName),
      description_(row.Description),
      specDescription_(row.Description2) {}

void UnitTables::InitUnits() {
  units_.Clear();
  unitList_.clear();
  unitUpgrades_.Clear();
  unitSkillUpgrades_.Clear();
}

void UnitTables::SetUnitData(const Master_Units& table) {
  units_.Clear();
  unitList_.clear();
  for (const Master_Unit& row : table.Data) unitList_.push_back(AddRow<Rows::Unique>(units_, row.UnitId, row));
}

void UnitTables::SetUnitUpgradeData(const Master_UnitUpgrades& table) {
  unitUpgrades_.Clear();
  for (const Master_UnitUpgrade& row : table.Data) {
    AddRow<Rows::First>(unitUpgrades_[row.UnitId], row.UnitLevel, row);
  }
}

void UnitTables::SetUnitSkillUpgradeData(const Master_UnitDriverSkillUpgrades& table) {
  unitSkillUpgrades_.Clear();
  for (const Master_UnitDriverSkillUpgrade& row : table.Data) {
    AddRow<Rows::First>(unitSkillUpgrades_[row.UnitId], row.UnitSkillLevel, row);
  }
}

RowList<UnitTables::UnitUpgrade> UnitTables::GetUnitUpgradeByBuildingLevel(std::int32_t buildingLevel) const {
  RowList<UnitUpgrade> found;
  for (const auto& [unitId, upgrades] : unitUpgrades_) {
    const auto matches =
        FindRows(upgrades, [&](const UnitUpgrade& upgrade) { return upgrade.GetBuildingLevel() == buildingLevel; });
    if (matches.empty()) continue;
    const auto first = upgrades.Get(1);
    found.push_back(first && first->GetBuildingLevel() == buildingLevel ? first : matches.back());
  }
  return found;
}

void UnitTables::TestUnit() const { VisitRows(units_, &Unit::GetId); }

}  // namespace talvora
