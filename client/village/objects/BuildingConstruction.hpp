#pragma once

#include <vector>

#include "client/state/village/BuildingState.hpp"
#include "client/village/objects/Model.hpp"
#include "client/village/objects/VillageBuilding.hpp"

namespace talvora {

// The scaffold that replaces a building's model during construction and upgrades. Its model is made for one cell, and
// is scaled to the building's plot.
class BuildingConstruction : public Component, public IFxConstruction {
 public:
  // Call this after attaching the scaffold to the building. Shows how the scaffold lands, unless the village is still
  // loading.
  void Init(VillageBuilding& building);
  void SetSize(std::int32_t size);
  std::int32_t Size() const override { return size_; }
  // Plays the scaffold's collapse, and returns the site to the pool when the dust has settled.
  void SetCompletion();
  void Return();  // returns the site to the pool immediately

  void onCreated() override { model_ = object().getOrAdd<Village::Model>(); }
  void onDisabled() override { connections_.clear(); }

 private:
  void FitToPlot();
  void SetEventHandler();
  void SetActiveShadow(bool isActive);
  void SetActiveUiExclamation(bool isActive);
  void OnProgressTimeOver();
  void OnStateAction(VillageBuilding::StateActions stateAction);
  void OnClickExclamation();
  void Play(NameHash state) const;
  bool IsTimeOver() const;
  Routine Remove();

  Ref<VillageBuilding> villageBuilding_;
  BuildingState::BuildingPtr gameDataBuilding_;
  Ref<Village::Model> model_;
  Ref<Object> uiExclamation_;
  std::vector<Connection> connections_;
  std::int32_t size_ = 0;
  bool isMove_ = false;

  DESCRIBE()
};

}  // namespace talvora
