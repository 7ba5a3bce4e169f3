#pragma once

#include "client/village/objects/Staging.hpp"
#include "client/village/objects/VillageBuilding.hpp"

namespace talvora {

// The entrance to the dungeons. Its gate glows while a dungeon can be entered. A tap only shows a message, because the
// player enters dungeons by sending a cart.
class BuildingDungeon : public VillageBuilding {
 public:
  Ref<Object> ObjectEffect;

  bool CheckEnterableDungeon() const;
  bool CanPlayEffects() const override { return !IsDungeon() || CheckEnterableDungeon(); }
  void onDisabled() override;

 private:
  void OnChangeState(Building::State state) override;
  void OnClickMyVillage(Vec2 position) override;
  void RefreshEffect() { ObjectEffect->setActive(CheckEnterableDungeon()); }
  Routine RefreshPeriodically();

  Village::FloatingText text_;
  RoutineHandle checking_;

  DESCRIBE(FIELDS(ObjectEffect))
};

}  // namespace talvora
