#include "client/ui/training/upgrade/UpgradeButton.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/ui/training/upgrade/UIBuildingUpgrade.hpp"

namespace talvora {

void UpgradeButton::Init(const BuildingState::Building& building) {
  uniqueId_ = building.UniqueId;
  // Hide the button during an upgrade. The piggy camp's screen can open even then, if the player claims a piggy from
  // the mail and the camp is full.
  const bool isStanding = building.Status == BuildingState::Building::State::Normal;
  object().setActive(isStanding && building.MasterDataBuildingUpgrade() && !building.IsMaxLevel());
  Refresh();
}

void UpgradeButton::OnShown() { Listen(Self().OnChangeLevel, &UpgradeButton::Refresh); }

void UpgradeButton::Refresh() {
  const auto* building = Buildings().GetOwnBuilding(uniqueId_);
  const auto row = building ? building->MasterDataBuildingUpgrade() : nullptr;
  upgradeEffectObject->setActive(row && Self().Level() >= row->PlayerLevelLimit);
  Lock->Refresh();
}

void UpgradeButton::OnClickUpgradeBuilding() { UIBuildingUpgrade::OpenForBuilding(uniqueId_); }

}  // namespace talvora
