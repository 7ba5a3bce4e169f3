// Simple buildings that open a screen.
#pragma once

#include <string_view>

#include "client/village/objects/VillageBuilding.hpp"

namespace talvora {

// A building that opens a screen. In the player's own village, a tap first moves the camera to the building.
class BuildingWithScreen : public VillageBuilding {
 protected:
  explicit BuildingWithScreen(std::string_view screenName) : screenName_(screenName) {}

  void InitMyVillage() override { isOnClickFocus_ = true; }
  void OnClickMyVillageAnimationEnd(Vec2 position) override;
  virtual bool OpenScreen();  // false if nothing was opened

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

// Shows an exclamation mark if a cart's upgrade is complete.
class BuildingCartLab : public BuildingWithScreen {
 public:
  BuildingCartLab() : BuildingWithScreen("UIGarage") {}

 private:
  void InitMyVillage() override;

  DESCRIBE()
};

// A building whose screen opens immediately, while the camera is still moving.
class BuildingWithPromptScreen : public BuildingWithScreen {
 protected:
  using BuildingWithScreen::BuildingWithScreen;

  void OnClickMyVillage(Vec2 position) override;
  void OnClickMyVillageAnimationEnd(Vec2 position) override;

  bool hasOpened_ = false;  // whether the last tap opened the screen
};

}  // namespace talvora
