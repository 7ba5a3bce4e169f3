/*
 * Lets the player pick a cart and park it at the lot for which the screen was opened. The selected
 * cart is the one that CartInfomation holds, and SetCart keeps the list's highlight in step with
 * it. Deploying asks first if the lot is occupied, checks the rules again, sends the request,
 * closes the screen and animates the lots. The map selection opens after that.
 */
#include "client/ui/carts/garage/UICartChange.hpp"

#include "client/actions/carts/Garage.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"
#include "client/ui/scenes/ways/IMapSelectScreen.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {
namespace {

void OpenMapSelection(std::int32_t lotId) {
  auto* maps = Destinations::Find<IMapSelectScreen>("UIMapSelect");
  maps ? maps->ReopenForLot(lotId) : ReturnVillageFocus();
}

void AnimateLot(std::int32_t lotId, Action<> onComplete) {
  ICartLot* lot = FindLot(lotId);
  // Without a lot to animate, onComplete must still run, because the next animation and the map
  // selection depend on it.
  lot ? lot->ChangeCart(std::move(onComplete)) : onComplete();
}

// Animates the parking lot that the cart leaves, and then its new lot. If the new lot was occupied by another cart,
// animates both lots at the same time.
void AnimateBothLots(std::int32_t lotId, std::int32_t fromLotId, bool hadCart) {
  // The callback holds the input block, so it must be released with the last copy of `end`. It
  // opens nothing if the world is being destroyed or the stop count has changed since the start.
  const auto end = [lotId, blocked = UIManager::Instance().BlockInput(), game = GameControl::Instance().StopCount()] {
    if (World::current().isBeingDestroyed() || GameControl::Instance().StopCount() != game) return;
    if (FindLot(lotId)) OpenMapSelection(lotId);
  };
  const auto swapHere = [lotId, end] { AnimateLot(lotId, {NoOwner, end}); };
  if (!hadCart) return AnimateLot(fromLotId, {NoOwner, swapHere});
  // Has no callback: only the new lot's animation leads on to the map selection.
  AnimateLot(fromLotId, {});
  swapHere();
}

}  // namespace

OwnCart* UICartChange::SelectedCart() const { return Carts().GetCart(CartInfomation->GetCartId()); }

void UICartChange::Init(std::int16_t parkingLotId) {
  lotId_ = parkingLotId;
  CartList->Init({this, &UICartChange::SetCart}, {}, true);
  // Must follow CartList->Init, which resets the selection to none.
  SetCart(Carts().GetCartIdAtParkingLot(lotId_));
  // SlideOut skips the slide for a sheet that is already active, so the sheet is hidden until the
  // opening animation ends.
  SubLayer->object().setActive(false);
}

void UICartChange::OnCompleteActivateUI(UIAnimationMark mark) {
  CartInfomation->SlideOut(*SubLayer, {-230, -25}, {310, -25}, std::move(mark));
}

void UICartChange::SetCart(std::int16_t cartId) {
  CartList->SetSelected(cartId);
  CartInfomation->SetCart(cartId);
}

// Runs on each update, because a cart's status can change while the screen is open.
void UICartChange::onUpdate() {
  const OwnCart* cart = SelectedCart();
  if (!cart) return Deploy->setInteractable(false, "no cart is selected");
  const bool isHere = cart->ParkingLotBuildingUID == lotId_;
  Deploy->setInteractable(
      Actions::AllOf({Actions::IsCartIdle(*cart), Actions::Check(!isHere, Verdict::Reason::Parked)}));
}

void UICartChange::OnClickDeploy() {
  const auto change = [this] { start(*this, RequestChangeCart()); };
  if (!Carts().GetCartAtParkingLot(lotId_)) return change();
  Popups::ShowCommonPopup(ButtonType::ConfirmCancel, TextOf("MASTERDATA_CART_CONFIRM_CHANGE"),
                          IfConfirmed(this, change));
}

Routine UICartChange::RequestChangeCart() {
  const OwnCart* cart = SelectedCart();
  // Checks again at this point, since the confirmation may have taken a while. If Tell reports a
  // problem, no request is sent.
  if (!cart ||
      Shortages::Instance().Tell(Actions::CanPark(*cart, lotId_), IfConfirmed(this, [this] { Close(Upwards); })))
    co_return;
  // Taken before the request, because parking changes the cart's lot and the cart may be a
  // different object after the wait. The same goes for hadCart: afterwards the lot holds the new
  // cart.
  const std::int16_t cartId = cart->Id, fromLotId = cart->ParkingLotBuildingUID;
  const bool hadCart = Carts().GetCartAtParkingLot(lotId_) != nullptr;
  const auto busy = BlockTaps();
  const auto reply = Actions::Park(*cart, lotId_);
  const auto parked = co_await reply;
  if (!parked) co_return;
  SetCart(cartId);
  Close(Upwards);
  AnimateBothLots(lotId_, fromLotId, hadCart);
}

void UICartChange::OnClickClose() {
  Close(Upwards);
  const OwnCart* cart = SelectedCart();
  // The map selection follows only if the selected cart is the one parked here. Otherwise the view
  // returns to the village.
  cart && cart->ParkingLotBuildingUID == lotId_ ? OpenMapSelection(lotId_) : ReturnVillageFocus();
}

}  // namespace talvora
