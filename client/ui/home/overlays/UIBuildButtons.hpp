#pragma once

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/ui/home/overlays/VillageOverlay.hpp"

namespace talvora {

// The buttons below a building that is being placed or moved.
class UIBuildButtons : public Screen<UIBuildButtons, Layer::World, VillageOverlay> {
 public:
  enum class ActionType : std::int32_t { Cancel, Inventory, Rotate, Ok };

  // After Init the village switches these, by whether the building can stand where it is.
  Ref<Object> ButtonCancel, ButtonInventory, ButtonOk;

  void Init(Object& building, const BuildingTables::Building& row, Vec3 offset, Action<ActionType> onClick);

 private:
  void OnClickCancel() { Tell(ActionType::Cancel); }
  void OnClickInventory() { Tell(ActionType::Inventory); }
  void OnClickOK() { Tell(ActionType::Ok); }
  void OnClickRotate();
  void OnClickBackground();
  void Tell(ActionType action) const;

  Ref<Object> ButtonRotate;
  Action<ActionType> onClick_;

  DESCRIBE(FIELDS(ButtonCancel, ButtonInventory, ButtonRotate, ButtonOk),
           OPERATIONS(OnClickCancel, OnClickInventory, OnClickOK, OnClickRotate, OnClickBackground))
};

}  // namespace talvora
