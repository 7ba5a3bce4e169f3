/*
 * Sends carts on trips and brings them home. The answer to the start request already contains the
 * harvest and the birds that remain, and both are put into the cart at once. The end of a trip,
 * whether bought with gems or reached in time, therefore only resets the cart's place, times and
 * status. A cart counts as away while its status is AutoPlay.
 */
#include "client/actions/carts/Trips.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora::Actions {
namespace {

bool IsAway(const Cart& cart) { return cart.Status() == Cart::CartStatus::AutoPlay; }

// Leaves the load alone, because the cart has held the trip's results since the start.
void BringHome(Cart& cart) {
  cart.MapIndex = static_cast<std::int16_t>(MapRows().GetMapMyVillageId());
  cart.AutoPlayTime = 0;
  cart.AutoPlayCompleteTime = 0;
  cart.SetStatus(Cart::CartStatus::Available);
}

}  // namespace

TripPlan PlanTrip(const Cart& cart, std::int32_t mapId) {
  return talvora::PlanTrip(*MapRows().GetMap(mapId), *CartRows().GetCart(cart.CartMasterId), cart.TotalUnitCount(),
                           [&](std::int32_t piggyId) { return cart.GetLoadedPiggyCount(piggyId); });
}

Reply<> StartTrip(Cart& cart, std::int32_t mapId) {
  if (const Verdict verdict = CanStartTrip(cart, mapId); !verdict) return LogAndRefuse(verdict);
  StartAutoPlayRequest request;
  request.Cart_GId = cart.Id;
  request.mapIndex = mapId;
  request.StartTime = Timer::Now();
  return Ask(request, {.ShowWaiting = true}, [cart = Ref(cart), mapId](const StartAutoPlayResponse& trip) {
    cart->MapIndex = static_cast<std::int16_t>(mapId);
    cart->AutoPlayTime = trip.AutoPlayTime;
    cart->AutoPlayCompleteTime = trip.AutoPlayCompleteTime;
    cart->Autoplay_CompleteImmediatelyPrice = trip.Gem;
    cart->SetStatus(Cart::CartStatus{trip.CartStatus});
    // Has to be read before the units are cleared. If 10 birds set out and the answer lists 7,
    // BirdsSpent becomes 3.
    const std::int64_t birdsBefore = cart->TotalUnitCount();
    cart->ClearLoadedItemsAndBabyPiggys();
    cart->ClearLoadedUnits();
    for (const Proto_CartLoaded& each : trip.Harvests) Carts().SetLoaded(each);
    for (const Proto_CartLoaded& each : trip.Units) Carts().SetLoaded(each);
    cart->BirdsSpent = birdsBefore - cart->TotalUnitCount();
    Count(ActionTypes::AutoPlayUseCount);
  });
}

Verdict CanEndTripForGems(const Cart& cart) {
  const bool hasTimeLeft = IsAway(cart) && cart.GetAutoPlayRemainTime(Timer::Now()) > 0;
  return AllOf({Check(hasTimeLeft, Reason::WrongState), CanEndTripForGems(cart.Id)});
}

Verdict EndTripForGems(Cart& cart) {
  if (const Verdict verdict = CanEndTripForGems(cart); !verdict) return LogIfRefused(verdict);
  AutoPlayCompleteImmediatelyRequest request;
  request.Cart_GId = cart.Id;
  request.CompleteTime = Timer::Now();
  // The price is worked out for the same moment that the request names, and before BringHome
  // clears the trip's times. The same amount is charged below.
  request.Gem = cart.GetAutoplayCompleteImmediatelyPrice(request.CompleteTime);
  Report(request);
  BringHome(cart);
  Self().DecreaseGoods(Currency::Gem, request.Gem);
  return {};
}

// Can be called repeatedly: the first call after the time is over returns true, and later ones
// return false because the cart is then no longer away.
bool EndTripIfOver(Cart& cart) {
  if (!IsAway(cart) || cart.GetAutoPlayRemainTime(Timer::Now()) > 0) return false;
  BringHome(cart);
  return true;
}

}  // namespace talvora::Actions
