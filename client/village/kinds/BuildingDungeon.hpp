#pragma once

#include "client/village/objects/Staging.hpp"
#include "client/village/objects/VillageBuilding.hpp"

namespace talvora {

// Its gate glows while one of its dungeons can be entered, and a tap says so. The way in is by cart.
class BuildingDungeon : public VillageBuilding {
 public:
  Ref<Object> ObjectEffect;

  bool CheckEnterableDungeon() const;
  bool MayPlayEffects() const override { return !IsDungeon() || CheckEnterableDungeon(); }
  void onDisabled() override;

 private:
  void OnChangeState(Building::State state) override;
  void OnClickMyVillage(Vec2 position) override;
  void RefreshEffect() { ObjectEffect->setActive(CheckEnterableDungeon()); }
  Routine KeepChecking();

  Village::FloatingText text_;
  RoutineHandle checking_;

  DESCRIBE(FIELDS(ObjectEffect))
};

}  // namespace talvora
