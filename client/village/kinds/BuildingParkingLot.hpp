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

// Where a cart stands between its trips, with its driver, and its cargo hovering over it. The cart leaves by sinking
// into the ground. Whoever waits for a move hears when the lot has come to rest, or is gone.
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

  void Sink(bool isAutoPlay, Action<> onSunk);
  void CartMoveUp();
  void Move(NameHash state, std::string_view hookName, Action<> onLeft);
  void ComeToRest();

  void UpdateMapItem(bool spawn);
  void SetMapItemBaseCartLinkTopPosition();
  void OnClickCargo(UIMapItem& item);
  Routine OpenChest(Cart& cart, Ref<UIMapItem> item);
  void ShowTripTime(const Cart& cart);

  std::vector<Ref<Object>> ObjectsBuildIndex;  // its number, from 1 on
  Ref<Object> ObjectSign;

  Ref<Object> cart_;
  std::int32_t cartId_ = 0, driverId_ = 0;  // of the tables
  bool isAway_ = false;                     // the cart is sinking, or on its trip
  int moves_ = 0;                           // a new move takes the place of the one that is being played
  std::vector<Action<>> waiting_;
  Village::FloatingText text_;
  RoutineHandle opening_;

  DESCRIBE(FIELDS(ObjectsBuildIndex, ObjectSign))
};

}  // namespace talvora
