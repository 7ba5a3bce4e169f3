#include <algorithm>
#include <cmath>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/TripPlan.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using BuildingType = ActingPlayer::BuildingType;
using CartStatus = ActingPlayer::CartStatus;
using LoadedType = ActingPlayer::LoadedType;

Record<CartTables::Cart> RowOf(const Proto_Cart& cart) {
  return OrRefuse(CartRows().GetCart(cart.Master_CartId), "no such cart");
}

void Check(const Proto_Cart& cart, CartStatus status) {
  if (cart.Status != static_cast<std::int8_t>(status)) {
    throw Refusal(NetworkResultCode::INVALID_OBJECT_STATE, "the cart isn't at it");
  }
}

bool IsParked(const Proto_Cart& cart) { return cart.BuildingUID >= 1; }

std::vector<Proto_CartLoaded> CargoOf(const ActingPlayer& player, std::int32_t cartId) {
  std::vector<Proto_CartLoaded> cargo = player.Record.Garage.Loadeds;
  std::erase_if(cargo, [cartId](const Proto_CartLoaded& each) { return each.Game_CartId != cartId; });
  return cargo;
}

void CheckUnloaded(const ActingPlayer& player, std::int32_t cartId) {
  for (const Proto_CartLoaded& each : CargoOf(player, cartId)) {
    const LoadedType type{each.LoadedType};
    if (type == LoadedType::Item || type == LoadedType::BabyPiggy) {
      throw Refusal(NetworkResultCode::INVALID_OBJECT_STATE, "the cart isn't empty");
    }
  }
}

// Birds and piggies go home. Those that the village has no room for stay aboard: the same ones as for
// the client, which goes by ascending id.
void UnloadCrew(ActingPlayer& player, std::int32_t cartId) {
  std::vector<Proto_CartLoaded> cargo = CargoOf(player, cartId);
  std::ranges::sort(cargo, {}, &Proto_CartLoaded::Master_LoadedId);
  for (const Proto_CartLoaded& each : cargo) {
    const LoadedType type{each.LoadedType};
    if (type != LoadedType::Unit && type != LoadedType::Piggy) continue;
    const std::int32_t id = each.Master_LoadedId;
    const std::int64_t left =
        each.Amount - (type == LoadedType::Unit ? player.AddUnit(id, each.Amount) : player.AddPiggy(id, each.Amount));
    player.SetLoaded(cartId, type, id, left);
  }
}

void Buy(ActingPlayer& player, const BuyCartRequest& request, BuyCartResponse& answer) {
  const auto row = OrRefuse(CartRows().GetCart(request.MasterCartId), "no such cart");
  if (row->Price_Type < 1) throw Refusal(NetworkResultCode::METHOD_NOT_ALLOWED, "it isn't for sale");
  if (row->IsLocked()) throw Refusal(NetworkResultCode::MIN_REQUIREMENT_NOT_MET);
  const auto lab = player.FirstUpgrade(BuildingType::CartLab);
  if (std::ssize(player.Record.Garage.Carts) >= (lab ? lab->Ability01 : 0)) {
    throw Refusal(NetworkResultCode::INVENTORY_FULL);
  }
  player.Pay(row->GetPriceType(), row->Price_Buy);
  answer.cart = player.AddCart(request.MasterCartId);
  player.Count(ActionTypes::CartCount_All, -1);
}

void Sell(ActingPlayer& player, const SellCartRequest& request, SellCartResponse& answer) {
  const Proto_Cart& cart = player.IdleCart(request.Cart_Gid);
  if (IsParked(cart) || cart.Locked != 0) throw Refusal(NetworkResultCode::OBJECT_LOCKED);
  CheckUnloaded(player, cart.CartId);
  answer.SellPrice = RowOf(cart)->Price_Sell;
  player.Gain(Currency::Gold, answer.SellPrice);
  auto& garage = player.Record.Garage;
  std::erase_if(garage.Loadeds, [&](const Proto_CartLoaded& each) { return each.Game_CartId == request.Cart_Gid; });
  std::erase_if(garage.Carts, [&](const Proto_Cart& each) { return each.CartId == request.Cart_Gid; });
}

void Park(ActingPlayer& player, const ChangeCartRequest& request, ChangeCartResponse& answer) {
  const auto lot = BuildingRows().GetBuildingData(player.Building(request.ParkIndex).BuildingId);
  if (!lot || lot->Type != BuildingType::Parkinglot) throw Refusal(NetworkResultCode::INVALID_OBJECT_TYPE);
  Proto_Cart& entering = player.IdleCart(request.NewCartId);
  for (Proto_Cart& cart : player.Record.Garage.Carts) {
    if (cart.BuildingUID != request.ParkIndex || cart.CartId == entering.CartId) continue;
    player.IdleCart(cart.CartId).BuildingUID = -1;
    UnloadCrew(player, cart.CartId);
  }
  entering.BuildingUID = request.ParkIndex;
  answer.ParkIndex = request.ParkIndex;
  answer.NewCartId = request.NewCartId;
}

void Lock(ActingPlayer& player, const CartLockRequest& request, CartLockResponse&) {
  player.Cart(request.Cart_GId).Locked = request.Lock != 0;
}

void Upgrade(ActingPlayer& player, const UpgradeCartRequest& request, UpgradeCartResponse& answer) {
  Proto_Cart& cart = player.IdleCart(request.Cart_GId);
  const auto row = RowOf(cart);
  const auto next = CartRows().GetCart(cart.Master_CartId + 1);
  if (!next || next->CartType != row->CartType) throw Refusal(NetworkResultCode::MAX_REACHED);
  if (player.Level() < next->UnlockLevel) throw Refusal(NetworkResultCode::MIN_REQUIREMENT_NOT_MET);
  CheckUnloaded(player, cart.CartId);
  player.Pay(Currency::Gold, row->UpgradeGold);
  player.TakeMaterials(
      std::array<ActingPlayer::Material, 4>{{{row->UpgradeItem01, std::uint32_t{row->UpgradeItem01Amount}},
                                             {row->UpgradeItem02, std::uint32_t{row->UpgradeItem02Amount}},
                                             {row->UpgradeItem03, std::uint32_t{row->UpgradeItem03Amount}},
                                             {row->UpgradeItem04, std::uint32_t{row->UpgradeItem04Amount}}}},
      request.Gem);
  UnloadCrew(player, cart.CartId);
  cart.Status = static_cast<std::int8_t>(CartStatus::Upgrade);
  cart.UpgradeCompleteTime = player.TimeOf(request.StartTime) + row->UpgradeTime;
  answer.cart = cart;
}

void FinishUpgrade(ActingPlayer& player, Proto_Cart& cart) {
  player.Gain(Currency::Exp, RowOf(cart)->RewardExp);
  ++cart.Master_CartId;
  cart.Status = static_cast<std::int8_t>(CartStatus::Available);
  cart.UpgradeCompleteTime = 0;
  player.Count(ActionTypes::CartUpgradeCount_All, -1);
  player.CountAtLeast(ActionTypes::CartMaxLevel_By_CartType, cart.Type, RowOf(cart)->CartLevel);
  PostProgress(player, Board::PostType::CartUpgrade, cart.Master_CartId);
}

void UpgradeAtOnce(ActingPlayer& player, const UpgradeCartImmediatlyRequest& request,
                   UpgradeCartImmediatlyResponse& answer) {
  Proto_Cart& cart = player.Cart(request.Cart_GId);
  Check(cart, CartStatus::Upgrade);
  const std::int64_t left = std::max<std::int64_t>(cart.UpgradeCompleteTime - player.TimeOf(request.CompleteTime), 0);
  // The client takes the price that it has shown, when a little more was left.
  const auto row = RowOf(cart);
  player.Pay(Currency::Gem, std::clamp(request.UsedGem, row->GetRemainCompletePrice(left),
                                       row->GetRemainCompletePrice(std::max<std::int64_t>(left, row->UpgradeTime))));
  FinishUpgrade(player, cart);
  answer.cart = cart;
}

void CompleteUpgrade(ActingPlayer& player, const UpgradeCompleteRequest& request, UpgradeCompleteResponse&) {
  Proto_Cart& cart = player.Cart(request.Cart_GId);
  Check(cart, CartStatus::Upgrade);
  if (player.TimeOf(request.CompleteTime) < cart.UpgradeCompleteTime) {
    throw Refusal(NetworkResultCode::NOT_COMPLETE_YET);
  }
  FinishUpgrade(player, cart);
}

// The list is the whole crew; the rest is at home.
void SetCrew(ActingPlayer& player, const LoadPassengerRequest& request, LoadPassengerResponse& answer) {
  const Proto_Cart cart = player.IdleCart(request.Cart_GId);
  const auto isCrew = [](LoadedType type) { return type == LoadedType::Unit || type == LoadedType::Piggy; };
  for (const Proto_CartLoaded& each : CargoOf(player, cart.CartId)) {
    const LoadedType type{each.LoadedType};
    if (!isCrew(type)) continue;
    if (type == LoadedType::Unit)
      player.AddUnit(each.Master_LoadedId, each.Amount, false);
    else
      player.AddPiggy(each.Master_LoadedId, each.Amount, false);
    player.SetLoaded(cart.CartId, type, each.Master_LoadedId, 0);
  }
  for (const Proto_CartLoaded& each : request.Passengers) {
    const LoadedType type{each.LoadedType};
    if (!isCrew(type)) throw Refusal(NetworkResultCode::INVALID_OBJECT_TYPE, "only birds and piggies travel");
    if (type == LoadedType::Unit)
      player.TakeUnit(each.Master_LoadedId, each.Amount);
    else
      player.TakePiggy(each.Master_LoadedId, each.Amount);
    if (player.Load(cart, type, each.Master_LoadedId, each.Amount) < each.Amount) {
      throw Refusal(NetworkResultCode::INVENTORY_FULL, "the cart has no room for them");
    }
  }
  answer.Cart_GId = request.Cart_GId;
}

// The first birds aboard are the ones that fight.
void SpendBirds(ActingPlayer& player, const Proto_Cart& cart, std::int64_t count) {
  for (const Proto_CartLoaded& each : CargoOf(player, cart.CartId)) {
    if (LoadedType{each.LoadedType} != LoadedType::Unit) continue;
    const std::int64_t spent = std::min<std::int64_t>(count, each.Amount);
    player.SetLoaded(cart.CartId, LoadedType::Unit, each.Master_LoadedId, each.Amount - spent);
    count -= spent;
  }
}

// What it brings is aboard from the start, and can be unloaded when it is back.
void StartAutoPlay(ActingPlayer& player, const StartAutoPlayRequest& request, StartAutoPlayResponse& answer) {
  constexpr std::int64_t SecondsForGem = 60;
  Proto_Cart& cart = player.IdleCart(request.Cart_GId);
  const auto map = MapRows().GetMap(request.mapIndex);
  if (!map || map->GetSort() != MapTables::Map::Sort::Exploration) {
    throw Refusal(NetworkResultCode::MISSING_MASTER_DATA, "carts don't go there");
  }
  player.CheckMayEnter(request.mapIndex);
  const auto row = RowOf(cart);
  const std::int64_t least = LeastAutoPlayCrew(row->Auto_Inventory_WorkerMin, row->Inventory_Worker);
  std::int64_t birds = 0, piggies = 0;
  for (const Proto_CartLoaded& each : CargoOf(player, cart.CartId)) {
    if (LoadedType{each.LoadedType} == LoadedType::Unit) birds += each.Amount;
    if (LoadedType{each.LoadedType} == LoadedType::Piggy) piggies += each.Amount;
  }
  if (birds + piggies < least) throw Refusal(NetworkResultCode::NOT_ENOUGH_NUMBER_OF_OBJECTS, "the crew is too small");

  const TripPlan trip = PlanTrip(*map, row->Auto_CartValue, birds, [&](std::int32_t piggyId) {
    return player.GetLoaded(cart.CartId, LoadedType::Piggy, piggyId);
  });
  SpendBirds(player, cart, trip.BirdsSpent);
  for (const auto& [item, count] : trip.Items) player.Load(cart, LoadedType::Item, item, count);
  const std::int64_t start = player.TimeOf(request.StartTime);
  cart.AutoPlayTime = trip.Seconds;
  cart.AutoPlayCompleteTime = start + cart.AutoPlayTime;
  cart.Gem = static_cast<std::int32_t>(cart.AutoPlayTime / SecondsForGem);
  cart.Status = static_cast<std::int8_t>(CartStatus::AutoPlay);
  cart.MapIndex = static_cast<std::int16_t>(request.mapIndex);
  player.Count(ActionTypes::AutoPlayUseCount, -1);

  answer.Cart_Gid = cart.CartId;
  answer.AutoPlayTime = cart.AutoPlayTime;
  answer.AutoPlayCompleteTime = cart.AutoPlayCompleteTime;
  answer.Gem = cart.Gem;
  answer.CartStatus = cart.Status;
  for (const Proto_CartLoaded& each : CargoOf(player, cart.CartId)) {
    const LoadedType type{each.LoadedType};
    if (type == LoadedType::Unit) answer.Units.push_back(each);
    if (type == LoadedType::Item || type == LoadedType::BabyPiggy) answer.Harvests.push_back(each);
  }
}

void CallBack(ActingPlayer& player, const AutoPlayCompleteImmediatelyRequest& request,
              AutoPlayCompleteImmediatelyResponse&) {
  Proto_Cart& cart = player.Cart(request.Cart_GId);
  Check(cart, CartStatus::AutoPlay);
  const auto map = MapRows().GetMap(cart.MapIndex);  // none for a dungeon
  if (map && !map->Complete_Active) throw Refusal(NetworkResultCode::METHOD_NOT_ALLOWED, "gems don't end that trip");
  const std::int64_t left = std::max<std::int64_t>(cart.AutoPlayCompleteTime - player.TimeOf(request.CompleteTime), 0);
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
  handlers.On<UpgradeCartImmediatlyRequest>(UpgradeAtOnce);
  handlers.On<UpgradeCompleteRequest>(CompleteUpgrade);
  handlers.On<LoadPassengerRequest>(SetCrew);
  handlers.On<StartAutoPlayRequest>(StartAutoPlay);
  handlers.On<AutoPlayCompleteImmediatelyRequest>(CallBack);
}

}  // namespace talvora
