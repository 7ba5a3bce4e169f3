// The buildings that do little more than lead to a screen.
#pragma once

#include <string_view>

#include "client/village/objects/VillageBuilding.hpp"

namespace talvora {

// In the player's own village a tap brings the camera, and then the IBuildingScreen of that name.
class BuildingWithScreen : public VillageBuilding {
 protected:
  explicit BuildingWithScreen(std::string_view screenName) : screenName_(screenName) {}

  void InitMyVillage() override { isOnClickFocus_ = true; }
  void OnClickMyVillageAnimationEnd(Vec2 position) override;
  virtual bool OpenScreen();  // false where nothing has opened

 private:
  std::string_view screenName_;
};

class BuildingPiggyCamp : public BuildingWithScreen {
 public:
  BuildingPiggyCamp() : BuildingWithScreen("UIPiggyTrainingCamp") {}
  DESCRIBE()
};

class BuildingItemStorage : public BuildingWithScreen {
 public:
  BuildingItemStorage() : BuildingWithScreen("UIInventory") {}
  DESCRIBE()
};

class BuildingMaterialStorage : public BuildingWithScreen {
 public:
  BuildingMaterialStorage() : BuildingWithScreen("UIInventory") {}
  DESCRIBE()
};

class BuildingItemStandBuy : public BuildingWithScreen {
 public:
  BuildingItemStandBuy() : BuildingWithScreen("UIStandMarket") {}
  DESCRIBE()
};

// Its exclamation tells of carts whose upgrade has ended.
class BuildingCartLab : public BuildingWithScreen {
 public:
  BuildingCartLab() : BuildingWithScreen("UIGarage") {}

 private:
  void InitMyVillage() override;

  DESCRIBE()
};

// A building whose screen opens at the tap itself, while the camera is still on its way.
class BuildingWithPromptScreen : public BuildingWithScreen {
 protected:
  using BuildingWithScreen::BuildingWithScreen;

  void OnClickMyVillage(Vec2 position) override;
  void OnClickMyVillageAnimationEnd(Vec2 position) override;

  bool hasOpened_ = false;  // at the last tap
};

}  // namespace talvora
