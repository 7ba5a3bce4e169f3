#pragma once

#include <vector>

#include "client/state/map/CartState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/scenes/ICartLot.hpp"
#include "client/village/kinds/BuildingWithScreen.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/objects/Staging.hpp"

namespace talvora {

class UIMapItem;

// The place where a cart is parked between trips, with its driver and its cargo. The cart leaves by sinking into the
// ground. The callbacks of ChangeCart and MoveDown are always called, even if the lot is removed during the movement.
class BuildingParkingLot : public BuildingWithScreen, public Village::IParkingLot, public ICartLot {
 public:
  BuildingParkingLot() : BuildingWithScreen("UIMapSelect") {}

  void Init(BuildingState::BuildingPtr building) override;
  void Refresh() override { UpdateCartModel(); }
  void UpdateCartModel() override;
  void ChangeCart(Action<> onComplete) override;
  void MoveDown(bool isAutoPlay, Action<> onComplete) override;

  void onDisabled() override;

 private:
  using Cart = CartState::Cart;

  void SetActiveModel(bool isActive) override;
  void OnChangeState(Building::State state) override;
  void OnClickMyVillage(Vec2 position) override;
  bool OpenScreen() override;
  Cart* ParkedCart() const;

  void UpdateCartModelMyVillage();
  void CreateCart(std::int32_t cartId);
  void CreateDriver(std::int32_t driverId);
  void DestroyCart();

  void CartMoveDown(bool isAutoPlay, Action<> onSunk);
  void CartMoveUp();
  void Move(NameHash state, std::string_view hookName, Action<> onLeft);
  void OnCartMoveEnded();

  void UpdateMapItem(bool spawn);
  void SetMapItemBaseCartLinkTopPosition();
  void OnClickCargo(UIMapItem& item);
  Routine OpenChest(Cart& cart, Ref<UIMapItem> item);
  void ShowTripTime(const Cart& cart);

  std::vector<Ref<Object>> ObjectsBuildIndex;  // signs with the lot's number, starting with 1
  Ref<Object> ObjectSign;

  Ref<Object> cart_;
  std::int32_t cartId_ = 0, driverId_ = 0;  // ids in the tables
  bool isAway_ = false;                     // true while the cart is sinking or on a trip
  int moves_ = 0;                           // number of the current movement; callbacks of older ones are ignored
  std::vector<Action<>> waiting_;
  Village::FloatingText text_;
  RoutineHandle opening_;

  DESCRIBE(FIELDS(ObjectsBuildIndex, ObjectSign))
};

}  // namespace talvora
