/*
 * Manages the carts in the player's garage: buying and selling, parking, locking, upgrades, crews
 * and trips. The load isn't part of the cart but lies in one list for all carts, matched by cart
 * id, so whatever changes or removes a cart has to look after its load separately. Upgrades and
 * trips write a status and an end time into the cart, and a later request finishes them. Both ways
 * to finish an upgrade, waiting or paying gems, go through FinishUpgrade, so they have the same
 * results.
 */
#include <algorithm>
#include <cmath>

#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/TripPlan.hpp"
#include "client/state/rules/checks/Carts.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using CartStatus = ActingPlayer::CartStatus;
using LoadedType = ActingPlayer::LoadedType;

RowPtr<CartRow> RowOf(const Proto_Cart& cart) {
  return RequireRow(CartRows().GetCart(cart.Master_CartId), "no such cart");
}

// Returns a copy, so callers can change the player's loads while they go through the result.
std::vector<Proto_CartLoaded> CargoOf(const ActingPlayer& player, std::int32_t cartId) {
  std::vector<Proto_CartLoaded> cargo = player.Record.Garage.Loadeds;
  std::erase_if(cargo, [cartId](const Proto_CartLoaded& each) { return each.Game_CartId != cartId; });
  return cargo;
}

// Returns the cart's birds and piggies to the village.
void SendCrewHome(ActingPlayer& player, std::int32_t cartId) {
  for (const Proto_CartLoaded& each : CargoOf(player, cartId)) {
    const LoadedType type{each.LoadedType};
    // Items and other loads stay on the cart.
    if (type != LoadedType::Unit && type != LoadedType::Piggy) continue;
    if (type == LoadedType::Unit)
      player.AddUnit(each.Master_LoadedId, each.Amount, false);
    else
      player.AddPiggy(each.Master_LoadedId, each.Amount, false);
    // Clears the load that was just returned; otherwise the same birds would be in the village and
    // on the cart.
    player.SetLoaded(cartId, type, each.Master_LoadedId, 0);
  }
}

void Buy(ActingPlayer& player, const BuyCartRequest& request, BuyCartResponse& answer) {
  Require(Actions::CanBuyCart(request.MasterCartId));
  const auto row = CartRows().GetCart(request.MasterCartId);
  // Paid before the cart is added, so a payment that throws leaves no cart behind.
  player.Pay(row->GetPriceType(), row->Price_Buy);
  answer.cart = player.AddCart(request.MasterCartId);
  player.Count(ActionTypes::CartCount_All, -1);
}

void Sell(ActingPlayer& player, const SellCartRequest& request, SellCartResponse& answer) {
  Require(Actions::CanSellCart(request.Cart_Gid));
  // The price depends on the cart's row, so it is read while the cart is still in the garage.
  answer.SellPrice = RowOf(player.Cart(request.Cart_Gid))->Price_Sell;
  player.IncreaseGoods(Currency::Gold, answer.SellPrice);
  // The crew has to leave before the loads are erased, or its birds and piggies would be lost with
  // the cart. Items still on board go with it.
  SendCrewHome(player, request.Cart_Gid);
  auto& garage = player.Record.Garage;
  std::erase_if(garage.Loadeds, [&](const Proto_CartLoaded& each) { return each.Game_CartId == request.Cart_Gid; });
  std::erase_if(garage.Carts, [&](const Proto_Cart& each) { return each.CartId == request.Cart_Gid; });
}

void Park(ActingPlayer& player, const ChangeCartRequest& request, ChangeCartResponse& answer) {
  Require(Actions::CanPark(request.NewCartId, request.ParkIndex));
  Proto_Cart& entering = player.RequireIdleCart(request.NewCartId);
  for (Proto_Cart& cart : player.Record.Garage.Carts) {
    // The entering cart is skipped, so parking it again where it already stands doesn't send its
    // crew home.
    if (cart.BuildingUID != request.ParkIndex || cart.CartId == entering.CartId) continue;
    // The cart that has to make room must be idle too, so a cart on a trip blocks the change. -1
    // marks a cart without a parking place.
    player.RequireIdleCart(cart.CartId).BuildingUID = -1;
    SendCrewHome(player, cart.CartId);
  }
  entering.BuildingUID = request.ParkIndex;
  answer.ParkIndex = request.ParkIndex;
  answer.NewCartId = request.NewCartId;
}

void Lock(ActingPlayer& player, const CartLockRequest& request, CartLockResponse&) {
  Require(Actions::CanLockCart(request.Cart_GId));
  player.Cart(request.Cart_GId).Locked = request.Lock != 0;
}

void Upgrade(ActingPlayer& player, const UpgradeCartRequest& request, UpgradeCartResponse& answer) {
  Require(Actions::CanUpgradeCart(request.Cart_GId, MissingPolicyFor(request.Gem)));
  Proto_Cart& cart = player.RequireIdleCart(request.Cart_GId);
  const auto row = RowOf(cart);
  // The gold and materials are those of the current level, since the cart's id changes only when
  // the upgrade finishes.
  player.Pay(Currency::Gold, row->UpgradeGold);
  player.SpendMaterials(Actions::CartUpgradeMaterials(cart.Master_CartId), request.Gem);
  // The crew returns to the village, where its birds can be used while the cart is being upgraded.
  SendCrewHome(player, cart.CartId);
  cart.Status = ToNumber(CartStatus::Upgrade);
  // An upgrade of 600 seconds that starts at 1000 is complete at 1600.
  cart.UpgradeCompleteTime = player.ResolveActionTime(request.StartTime) + row->UpgradeTime;
  answer.cart = cart;
}

void FinishUpgrade(ActingPlayer& player, Proto_Cart& cart) {
  // The order matters: the experience comes from the row of the old level, so it is granted before
  // the id changes. The highest level and the post below use the new row.
  player.IncreaseGoods(Currency::Exp, RowOf(cart)->RewardExp);
  // The next level of a cart is the row with the next id.
  ++cart.Master_CartId;
  cart.Status = ToNumber(CartStatus::Available);
  cart.UpgradeCompleteTime = 0;
  player.Count(ActionTypes::CartUpgradeCount_All, -1);
  player.RaiseCountTo(ActionTypes::CartMaxLevel_By_CartType, cart.Type, RowOf(cart)->CartLevel);
  PostProgress(player, Board::PostType::CartUpgrade, cart.Master_CartId);
}

void FinishUpgradeForGems(ActingPlayer& player, const UpgradeCartImmediatlyRequest& request,
                          UpgradeCartImmediatlyResponse& answer) {
  const std::int64_t now = player.ResolveActionTime(request.CompleteTime);
  Require(Actions::CanFinishUpgradeForGems(request.Cart_GId));
  Proto_Cart& cart = player.Cart(request.Cart_GId);
  // Once the completion time has passed, the time left is 0 rather than negative.
  const std::int64_t left = std::max<std::int64_t>(cart.UpgradeCompleteTime - now, 0);
  // Accept the price that the client last showed. It may exceed the current price, which falls until the upgrade is
  // finished.
  const auto row = RowOf(cart);
  // Suppose 240 seconds are left of 600, and these times cost 4 and 10 gems. An offer of 6 is then
  // accepted as it is, 2 is raised to 4 and 50 is lowered to 10. The inner maximum keeps the upper
  // limit from being based on less time than the lower one, because clamp needs its limits in
  // order.
  player.Pay(Currency::Gem, std::clamp(request.UsedGem, row->GetFinishPrice(left),
                                       row->GetFinishPrice(std::max<std::int64_t>(left, row->UpgradeTime))));
  FinishUpgrade(player, cart);
  answer.cart = cart;
}

void CompleteUpgrade(ActingPlayer& player, const UpgradeCompleteRequest& request, UpgradeCompleteResponse&) {
  player.ResolveActionTime(request.CompleteTime);
  Require(Actions::CanFinishUpgrade(request.Cart_GId));
  FinishUpgrade(player, player.Cart(request.Cart_GId));
}

// Replaces the crew. The previous crew returns to the village.
void SetCrew(ActingPlayer& player, const LoadPassengerRequest& request, LoadPassengerResponse& answer) {
  const Proto_Cart cart = player.RequireIdleCart(request.Cart_GId);
  // The old crew goes first, so its birds are available to the new one: with 20 in the village and
  // 10 on the cart, up to 30 can be chosen from.
  SendCrewHome(player, cart.CartId);
  for (const Proto_CartLoaded& each : request.Passengers) {
    const LoadedType type{each.LoadedType};
    // Empty entries are skipped, so a list with nothing but zeros just empties the cart.
    if (each.Amount == 0) continue;
    // Checked for each entry after the earlier ones have been loaded, so the check sees the room
    // and the birds that remain.
    Require(Actions::CanAddCrew(cart.CartId, type, each.Master_LoadedId, each.Amount));
    if (type == LoadedType::Unit)
      player.RemoveUnit(each.Master_LoadedId, each.Amount);
    else
      player.RemovePiggy(each.Master_LoadedId, each.Amount);
    player.Load(cart, type, each.Master_LoadedId, each.Amount);
  }
  answer.Cart_GId = request.Cart_GId;
}

// Removes `count` birds from the cart, starting with those that were loaded first.
void SpendBirds(ActingPlayer& player, const Proto_Cart& cart, std::int64_t count) {
  for (const Proto_CartLoaded& each : CargoOf(player, cart.CartId)) {
    if (LoadedType{each.LoadedType} != LoadedType::Unit) continue;
    // To spend 12 birds from loads of 5 and 10, the first load drops to 0 and the second to 3.
    // After that the count is 0 and further loads keep their amounts.
    const std::int64_t spent = std::min<std::int64_t>(count, each.Amount);
    player.SetLoaded(cart.CartId, LoadedType::Unit, each.Master_LoadedId, each.Amount - spent);
    count -= spent;
  }
}

// Loads the trip's items immediately. They can be unloaded after the cart has returned.
void StartTrip(ActingPlayer& player, const StartAutoPlayRequest& request, StartAutoPlayResponse& answer) {
  constexpr std::int64_t SecondsForGem = 180;
  Require(Actions::CanStartTrip(request.Cart_GId, request.mapIndex));
  Proto_Cart& cart = player.RequireIdleCart(request.Cart_GId);
  const auto map = MapRows().GetMap(request.mapIndex);
  const std::int64_t birds = player.GetLoaded(cart.CartId, LoadedType::Unit);
  // The plan needs the full crew, so it is made before any birds are spent. The callback tells it
  // how many of a given piggy are on board.
  const TripPlan trip = PlanTrip(*map, *RowOf(cart), birds, [&](std::int32_t piggyId) {
    return player.GetLoaded(cart.CartId, LoadedType::Piggy, piggyId);
  });
  SpendBirds(player, cart, trip.BirdsSpent);
  for (const auto& [item, count] : trip.Items) player.Load(cart, LoadedType::Item, item, count);
  const std::int64_t start = player.ResolveActionTime(request.StartTime);
  cart.AutoPlayTime = trip.Seconds;
  cart.AutoPlayCompleteTime = start + cart.AutoPlayTime;
  // One gem for each full 180 seconds: a trip of 3600 seconds costs 20, and the remainder of a
  // division is dropped. EndTripForGems later bases its price on this stored number.
  cart.Gem = static_cast<std::int32_t>(cart.AutoPlayTime / SecondsForGem);
  cart.Status = ToNumber(CartStatus::AutoPlay);
  cart.MapIndex = static_cast<std::int16_t>(request.mapIndex);
  player.Count(ActionTypes::AutoPlayUseCount, -1);

  answer.Cart_Gid = cart.CartId;
  answer.AutoPlayTime = cart.AutoPlayTime;
  answer.AutoPlayCompleteTime = cart.AutoPlayCompleteTime;
  answer.Gem = cart.Gem;
  answer.CartStatus = cart.Status;
  // The cargo is read again after the birds were spent and the items loaded, so the answer shows
  // the cart as it is during the trip.
  for (const Proto_CartLoaded& each : CargoOf(player, cart.CartId)) {
    const LoadedType type{each.LoadedType};
    if (type == LoadedType::Unit) answer.Units.push_back(each);
    if (type == LoadedType::Item || type == LoadedType::BabyPiggy) answer.Harvests.push_back(each);
  }
}

void EndTripForGems(ActingPlayer& player, const AutoPlayCompleteImmediatelyRequest& request,
                    AutoPlayCompleteImmediatelyResponse&) {
  const std::int64_t now = player.ResolveActionTime(request.CompleteTime);
  Require(Actions::CanEndTripForGems(request.Cart_GId));
  Proto_Cart& cart = player.Cart(request.Cart_GId);
  // A trip that is already over has 0 seconds left, not a negative time.
  const std::int64_t left = std::max<std::int64_t>(cart.AutoPlayCompleteTime - now, 0);
  // The price is worked out from the full price stored at the start, the time left and the length
  // of the whole trip.
  player.Pay(Currency::Gem, FinishPrice(cart.Gem, left, cart.AutoPlayTime));
  ActingPlayer::EndTrip(cart);
}

}  // namespace

void AddCartHandlers(PlayerHandlers& handlers) {
  handlers.On<BuyCartRequest>(Buy);
  handlers.On<SellCartRequest>(Sell);
  handlers.On<ChangeCartRequest>(Park);
  handlers.On<CartLockRequest>(Lock);
  handlers.On<UpgradeCartRequest>(Upgrade);
  handlers.On<UpgradeCartImmediatlyRequest>(FinishUpgradeForGems);
  handlers.On<UpgradeCompleteRequest>(CompleteUpgrade);
  handlers.On<LoadPassengerRequest>(SetCrew);
  handlers.On<StartAutoPlayRequest>(StartTrip);
  handlers.On<AutoPlayCompleteImmediatelyRequest>(EndTripForGems);
}

}  // namespace talvora
