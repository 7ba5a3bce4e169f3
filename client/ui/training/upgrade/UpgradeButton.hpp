#pragma once

#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/ControlLock.hpp"

namespace talvora {

// Opens the screen for upgrading a building. Hidden during an upgrade and at the highest level.
class UpgradeButton : public ScreenPart {
 public:
  Ref<ControlLock> Lock;

  void Init(const BuildingState::Building& building);
  // True if the player's level allows the upgrade.
  bool IsHighlighted() const { return upgradeEffectObject->isActive(); }

 private:
  void OnShown() override;
  void Refresh();
  void OnClickUpgradeBuilding();

  Ref<Object> upgradeEffectObject;
  std::int32_t uniqueId_ = 0;

  DESCRIBE(FIELDS(Lock, upgradeEffectObject), OPERATIONS(OnClickUpgradeBuilding))
};

}  // namespace talvora
