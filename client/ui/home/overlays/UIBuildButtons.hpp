#pragma once

#include "client/ui/home/overlays/VillageOverlay.hpp"

namespace talvora {

// The buttons below a building that the player is placing or moving.
class UIBuildButtons : public Screen<UIBuildButtons, Layer::World, VillageOverlay> {
 public:
  enum class ActionType : std::int32_t { Cancel, Inventory, Rotate, Ok };

  // The village activates the buttons that apply to the building.
  Ref<Object> ButtonCancel, ButtonInventory, ButtonRotate, ButtonOk;

  void Init(Object& building, Vec3 offset, Action<ActionType> onClick);

 private:
  void OnClickCancel() { Tell(ActionType::Cancel); }
  void OnClickInventory() { Tell(ActionType::Inventory); }
  void OnClickOK() { Tell(ActionType::Ok); }
  void OnClickRotate();
  void OnClickBackground();
  void Tell(ActionType action) const;

  Action<ActionType> onClick_;

  DESCRIBE(FIELDS(ButtonCancel, ButtonInventory, ButtonRotate, ButtonOk),
           OPERATIONS(OnClickCancel, OnClickInventory, OnClickOK, OnClickRotate, OnClickBackground))
};

}  // namespace talvora
