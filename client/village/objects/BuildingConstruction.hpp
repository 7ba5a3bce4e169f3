#pragma once

#include <vector>

#include "client/state/village/BuildingState.hpp"
#include "client/village/objects/Model.hpp"
#include "client/village/objects/VillageBuilding.hpp"

namespace talvora {

// The scaffold that stands in a building's place while that is set up or upgraded. Its model is one cell large.
class BuildingConstruction : public Component, public IFxConstruction {
 public:
  // It is the building's child by then, and drops in unless the village is being laid out.
  void Init(VillageBuilding& building);
  void SetSize(std::int32_t size);
  std::int32_t Size() const override { return size_; }
  // It falls, and goes back to the pool when the dust has settled.
  void SetCompletion();
  void Return();  // at once

  void onCreated() override { model_ = object().getOrAdd<Village::Model>(); }
  void onDisabled() override { connections_.clear(); }

 private:
  void FitPlot();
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
