#include "client/ui/training/upgrade/UpgradeButton.hpp"

#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/upgrade/UIBuildingUpgrade.hpp"

namespace talvora {

void UpgradeButton::Init(const BuildingState::Building& building) {
  const auto& row = building.MasterDataBuildingUpgrade();
  uniqueId_ = building.UniqueId;
  object().setActive(row && !building.IsMaxLevel());
  upgradeEffectObject->setActive(row && Self().Level() >= row->PlayerLevelLimit);
  Lock->Refresh();
}

void UpgradeButton::OnClickUpgradeBuilding() { UIBuildingUpgrade::OpenFor(uniqueId_); }

}  // namespace talvora
