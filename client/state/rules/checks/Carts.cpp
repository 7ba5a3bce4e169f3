/*
 * Decides what the player may do with a cart: buy, sell, park, upgrade, crew, unload and send on
 * trips. The checks read the acting player's state and the table rows, and return a verdict
 * instead of carrying out the action. Many of them begin with IsCartIdle, which also proves that
 * the cart exists, so the code after it can dereference GetCart. Selling, upgrading and replacing
 * a parked cart share CanSendCrewHome, because the crew leaves the cart in all three.
 */
#include "client/state/rules/checks/Carts.hpp"

#include <algorithm>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/checks/Birds.hpp"
#include "client/state/rules/checks/Map.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora::Actions {
namespace {

using LoadedType = CartCargo::LoadedType;

// A pass proves that the cart exists and that its MasterId has a row. CanFinishUpgradeForGems
// relies on both when it dereferences the row without a check of its own.
Verdict HasStatus(const std::optional<OwnCart>& cart, OwnCart::State status) {
  if (!cart || !CartRows().GetCart(cart->MasterId)) return {Reason::Unknown};
  return Check(cart->Status == status, Reason::WrongState);
}

// Looks at Goods alone. Birds and piggies are counted in fields of their own, so a crew aboard
// doesn't make this fail.
Verdict IsUnloaded(const OwnCart& cart) { return Check(cart.Goods == 0, Reason::Cargo); }

// A piggy must have a row and be of the COLLECT type, while a unit's id isn't looked up here.
// Counts of 0 or less are refused too, so the later comparisons work with positive counts.
Verdict CanBeCrew(LoadedType type, std::int32_t id, std::int64_t count) {
  const auto piggy = type == LoadedType::Piggy ? PiggyRows().GetPiggy(id) : nullptr;
  const bool travels = type == LoadedType::Unit || (piggy && piggy->PiggyType == PiggyType::COLLECT);
  return Check(travels && count > 0, Reason::Unknown);
}

// Reports how many are lacking: with a count of 5 and 3 there, it refuses with 2.
Verdict HasCrew(LoadedType type, std::int32_t id, std::int64_t count, std::int64_t there) {
  return Check(there >= count, type == LoadedType::Unit ? Reason::Bird : Reason::Piggy, id, count - there);
}

}  // namespace

Verdict IsCartIdle(std::int32_t cartId) { return HasStatus(Acting().GetCart(cartId), OwnCart::State::Available); }

Verdict CanBuyCart(std::int32_t masterId) {
  const auto row = CartRows().GetCart(masterId);
  // A row whose Price_Type is below 1 is refused in the same way as a missing row.
  if (!row || row->Price_Type < 1) return {Reason::Unknown};
  return AllOf({Check(!row->IsLocked(), Reason::PlayerLevel, 0, row->UnlockLevel), HasRoom(InventoryType::CartLab, 1),
                HasGoods(row->GetPriceType(), row->Price_Buy)});
}

Verdict CanSellCart(std::int32_t cartId) {
  if (const Verdict idle = IsCartIdle(cartId); !idle) return idle;
  const OwnCart cart = *Acting().GetCart(cartId);
  return AllOf({Check(cart.LotId < 1, Reason::Parked), Check(!cart.IsLocked, Reason::WrongState), IsUnloaded(cart),
                CanSendCrewHome(cartId)});
}

Verdict CanLockCart(std::int32_t cartId) {
  const auto cart = Acting().GetCart(cartId);
  return cart ? Check(cart->LotId < 1, Reason::Parked) : Verdict{Reason::Unknown};
}

// The cart that leaves the lot must pass CanSendCrewHome, which also requires it to be idle, so a
// busy cart blocks its lot. Parking a cart on the lot where it already stands is refused. An id
// below 1 means that the lot is empty.
Verdict CanPark(std::int32_t cartId, std::int32_t lotId) {
  const auto lot = Acting().GetBuilding(lotId);
  const auto row = lot ? BuildingRows().GetBuildingData(lot->BuildingId) : nullptr;
  if (!row || row->Type != BuildingType::Parkinglot) return {Reason::Unknown};
  const std::int32_t leaving = Acting().GetCartIdAtLot(lotId);
  return AllOf({IsCartIdle(cartId), Check(leaving != cartId, Reason::WrongState),
                leaving >= 1 ? CanSendCrewHome(leaving) : Verdict{}});
}

// Slots without an item or with an amount of 0 are skipped, so the list can have fewer entries
// than Kinds. It is empty if the cart has no row.
Materials CartUpgradeMaterials(std::int32_t cartMasterId) {
  constexpr std::int32_t Kinds = 4;
  const auto row = CartRows().GetCart(cartMasterId);
  Materials materials;
  for (std::int32_t i = 0; row && i < Kinds; ++i)
    if (const auto item = row->GetUpgradeItem(i); item && row->GetUpgradeItemAmount(i) > 0)
      materials.push_back({item->GetId(), row->GetUpgradeItemAmount(i)});
  return materials;
}

Verdict CanUpgradeCart(std::int32_t cartId, Missing missing) {
  const auto cart = Acting().GetCart(cartId);
  const auto row = cart ? CartRows().GetCart(cart->MasterId) : nullptr;
  // The next level of a cart is the row with the following id. That id can also belong to another
  // type of cart, so the types are compared: if row 12 is the last of its type and row 13 starts a
  // new one, a cart with MasterId 12 is at its limit.
  const auto next = row ? CartRows().GetCart(cart->MasterId + 1) : nullptr;
  if (!next || next->CartType != row->CartType) return {Reason::AtLimit};
  // The gold and the materials come from the current row, but the player's level from the next
  // one.
  return AllOf({IsCartIdle(cartId), HasGoods(Currency::Gold, row->UpgradeGold), HasPlayerLevel(next->UnlockLevel),
                IsUnloaded(*cart), CanSendCrewHome(cartId),
                HasMaterials(CartUpgradeMaterials(cart->MasterId), missing)});
}

Verdict CanFinishUpgradeForGems(std::int32_t cartId) {
  const auto cart = Acting().GetCart(cartId);
  if (const Verdict upgrading = HasStatus(cart, OwnCart::State::Upgrade); !upgrading) return upgrading;
  // An upgrade whose time is up has no time left, not a negative one: an end of 100 at time 130
  // gives 0 instead of -30.
  const std::int64_t left = std::max<std::int64_t>(cart->UpgradeEnd - Acting().Now(), 0);
  return HasGoods(Currency::Gem, CartRows().GetCart(cart->MasterId)->GetFinishPrice(left));
}

Verdict CanFinishUpgrade(std::int32_t cartId) {
  const auto cart = Acting().GetCart(cartId);
  return AllOf({HasStatus(cart, OwnCart::State::Upgrade),
                Check(cart && cart->UpgradeEnd <= Acting().Now(), Reason::WrongState)});
}

Verdict CanSetDriver(std::int32_t cartId, std::int32_t unitId) {
  return AllOf({Check(Acting().GetCart(cartId).has_value(), Reason::Unknown), IsBirdUnlocked(unitId)});
}

Verdict CanAddCrew(std::int32_t cartId, LoadedType type, std::int32_t id, std::int64_t count) {
  // Returns before the cart is dereferenced below. Inside a single AllOf, that line would run even
  // for an unknown cart.
  if (const Verdict verdict = AllOf({CanBeCrew(type, id, count), IsCartIdle(cartId)}); !verdict) return verdict;
  const std::int64_t places = Acting().GetCart(cartId)->Free.RoomFor(type);
  const std::int64_t atHome = type == LoadedType::Unit ? Acting().GetUnitCount(id) : Acting().GetPiggyCount(id);
  return AllOf(
      {Check(places >= count, Reason::CartRoom, static_cast<std::int32_t>(type)), HasCrew(type, id, count, atHome)});
}

Verdict CanRemoveCrew(std::int32_t cartId, LoadedType type, std::int32_t id, std::int64_t count) {
  if (const Verdict verdict = CanBeCrew(type, id, count); !verdict) return verdict;
  // The reverse of CanAddCrew: the room is needed in the village, and the count is compared with
  // what is aboard instead of what is at home.
  return AllOf({IsCartIdle(cartId),
                HasRoom(type == LoadedType::Unit ? InventoryType::Unit : InventoryType::CollectPiggy, count),
                HasCrew(type, id, count, Acting().GetLoaded(cartId, type, id))});
}

Verdict CanUnload(std::int32_t cartId, LoadedType type, std::int32_t id) {
  const bool isGood = type == LoadedType::BabyPiggy || (type == LoadedType::Item && !IsChest(id));
  if (!isGood || Acting().GetLoaded(cartId, type, id) < 1) return {Reason::Unknown};
  return AllOf(
      {IsCartIdle(cartId), HasRoomFor({type == LoadedType::Item ? RewardType::Item : RewardType::Piggy, id, 1})});
}

Verdict CanSendCrewHome(std::int32_t cartId) {
  if (const Verdict idle = IsCartIdle(cartId); !idle) return idle;
  const OwnCart cart = *Acting().GetCart(cartId);
  // Piggies and birds live in separate inventories, so each needs its own room. Free places for
  // birds don't help a piggy.
  return AllOf({HasRoom(InventoryType::CollectPiggy, cart.Piggies), HasRoom(InventoryType::Unit, cart.Birds)});
}

std::int64_t MinCrewForTrip(std::int32_t cartMasterId) {
  const auto row = CartRows().GetCart(cartMasterId);
  // A cart without a row has a minimum of 0, which asks for no crew.
  return row ? MinAutoPlayCrew(row->Auto_Inventory_WorkerMin, row->Inventory_Worker) : 0;
}

Verdict CanStartTrip(std::int32_t cartId, std::int32_t mapId) {
  const auto map = MapRows().GetMap(mapId);
  if (!map || map->GetSort() != MapRow::Sort::Exploration) return {Reason::Unknown};
  if (const Verdict idle = IsCartIdle(cartId); !idle) return idle;
  const OwnCart cart = *Acting().GetCart(cartId);
  const std::int64_t least = MinCrewForTrip(cart.MasterId);
  // Birds and piggies count together towards the minimum: 2 birds and 3 piggies meet a minimum of
  // 5.
  return AllOf(
      {CanEnterMap(mapId), IsUnloaded(cart), Check(cart.Birds + cart.Piggies >= least, Reason::Crew, 0, least)});
}

bool CanEndTripsEarlyOn(std::int32_t mapId) {
  const auto map = MapRows().GetMap(mapId);
  // An id without a map row counts as allowed.
  return !map || map->Complete_Active;
}

Verdict CanEndTripForGems(std::int32_t cartId) {
  const auto cart = Acting().GetCart(cartId);
  // TripSeconds is 0 if no trip is under way. Refusing here also keeps a duration of 0 out of
  // FinishPrice below.
  if (!cart || cart->TripSeconds == 0) return {Reason::WrongState};
  const std::int64_t left = std::max<std::int64_t>(cart->TripEnd - Acting().Now(), 0);
  return AllOf({Check(CanEndTripsEarlyOn(cart->MapId), Reason::Unknown),
                HasGoods(Currency::Gem, FinishPrice(cart->TripPrice, left, cart->TripSeconds))});
}

}  // namespace talvora::Actions
