/*
 * Decides who rides in a cart and whether that crew is fit for a trip. Loading takes stock of the
 * birds and piggies aboard and at home, lets a shared planner set new numbers for the map, and
 * then moves only the differences between the cart and the village. The trip check reads the cart
 * as it is now, so it has to run after loading to judge the new crew. The cart and the village
 * must change together, or birds and piggies would be lost or doubled.
 */
#include "client/actions/carts/Crew.hpp"

#include <algorithm>

#include "client/actions/Shorthands.hpp"
#include "client/actions/carts/Cargo.hpp"
#include "client/actions/carts/Trips.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/rules/AutoLoad.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora::Actions {
namespace {

// Lists every kind in the table, even if the player has none. The last number of a kind is the
// total to distribute: 3 aboard and 5 at home give 8.
CrewStock GetBirdStock(const Cart& cart) {
  const auto& home = Units();
  CrewStock stock{.CapacityAtHome = home.GetUnitInventorySize()};
  for (const auto& bird : UnitRows().GetUnitList()) {
    const std::int64_t aboard = cart.GetLoadedUnitCount(bird->GetId());
    stock.Kinds.push_back({bird->GetId(), aboard, aboard + home.GetUnitCount(bird->GetId(), true)});
  }
  return stock;
}

CrewStock GetPiggyStock(const Cart& cart) {
  const auto& home = Piggies();
  CrewStock stock{.CapacityAtHome = home.GetCollectPiggyInventorySize()};
  for (const std::int32_t id : PiggyRows().GetPiggyIdListByPiggyType(PiggyType::COLLECT)) {
    const std::int64_t aboard = cart.GetLoadedPiggyCount(id);
    stock.Kinds.push_back({id, aboard, aboard + home.GetPiggyCount(id, true)});
  }
  // Puts the kinds in order of id, whatever order the table returns them in.
  std::ranges::sort(stock.Kinds, {}, &CrewStock::Kind::Id);
  return stock;
}

// The cart counts piggies by item group, so the item is first translated to its group. An item
// without a row counts as zero.
std::int64_t GetCollectablePiggyCount(const Cart& cart, std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  return item ? cart.GetCollectablePiggyCount(item->GetGroupId()) : 0;
}

// Adds up the piggies for each of the map's jobs, so a piggy that can do two of the jobs counts twice.
std::int64_t CountWorkersForMap(const Cart& cart, const MapRow& map) {
  // Each pair holds a job's number of workers and the item it yields. The number only tells
  // whether the job is in use: with 2 for the first job and 0 for the others, only the first
  // item's piggies are counted.
  const std::pair<std::int32_t, std::int32_t> jobs[]{
      {map.Worker01, map.Worker01_RewardId}, {map.Worker02, map.Worker02_RewardId},
      {map.Worker03, map.Worker03_RewardId}, {map.Worker04, map.Worker04_RewardId},
      {map.Worker05, map.Worker05_RewardId}, {map.Worker06, map.Worker06_RewardId}};
  std::int64_t count = 0;
  for (const auto& [workers, itemId] : jobs)
    if (workers >= 1) count += GetCollectablePiggyCount(cart, itemId);
  return count;
}

// Starts at -1 to hold back one lot for the player's own cart. With three usable lots, one of them
// belonging to a cart on a trip, the result is -1 + 2 = 1. An empty lot counts as free, and
// without any usable lot the result stays -1.
std::int64_t CountFreeTripLots() {
  std::int64_t count = -1;
  for (const auto& lot : Buildings().GetOwnBuildings(BuildingType::Parkinglot)) {
    if (lot->Status != BuildingState::Building::State::Normal) continue;
    const Cart* cart = Carts().GetCartAtParkingLot(static_cast<std::int16_t>(lot->UniqueId));
    if (!cart || cart->Status() != Cart::CartStatus::AutoPlay) ++count;
  }
  return count;
}

// One bird with a role other than healer is enough. A bird without a row doesn't count as a
// fighter, and an empty cart has none.
bool HasFighter(const Cart& cart) {
  return std::ranges::any_of(cart.GetLoadedUnits(), [](const auto& loaded) {
    const auto bird = UnitRows().GetUnit(loaded.first);
    return bird && bird->GetRole() != FighterRole::Healer;
  });
}

}  // namespace

// The last two counts belong to the whole village, so crew coming home from another cart also
// makes this true.
bool IsAnythingPending(const Cart& cart) {
  return cart.TotalPendingBabyPiggyCount() > 0 || cart.TotalPendingItemCount() > 0 ||
         cart.TotalPendingPiggyCount() > 0 || cart.TotalPendingUnitCount() > 0 || Units().GetUnitPendingCount() > 0 ||
         Piggies().GetPiggyPendingCount() > 0;
}

// Goes from each resource to its item group, and from there to the piggy that gathers it.
// Resources without a row or a matching piggy are skipped. An unknown map ends the loop at once.
// Two resources of one group put the same id in the list twice.
std::vector<std::int32_t> GetGatherersForMap(std::int32_t mapId) {
  const auto map = MapRows().GetMap(mapId);
  std::vector<std::int32_t> ids;
  for (std::int32_t i = 0; map && i < map->GetAvailableResourceCount(); ++i) {
    const auto resource = MapRows().GetMapObjectResource(mapId, map->GetAvailableResource(i));
    if (const auto piggy = resource ? PiggyRows().GetPiggyByItemGroupId(resource->GetItemGroupId()) : nullptr)
      ids.push_back(piggy->Id);
  }
  return ids;
}

Verdict AutoLoad(Cart& cart, std::int32_t mapId) {
  if (const Verdict verdict = IsCartIdle(cart); !verdict) return LogIfRefused(verdict);
  // Flights must be settled before the stock is taken, so that no arrival changes the counts while
  // the crew is being exchanged.
  LandFlyingCrew(cart);
  CrewStock birds = GetBirdStock(cart), piggies = GetPiggyStock(cart);
  // The planner writes its choice into Aboard in both stocks. The cart still holds the old crew,
  // which is why the loops below can work out the difference.
  PlanAutoLoad(cart.GetCapacity(), GetGatherersForMap(mapId), birds, piggies);
  for (const CrewStock::Kind& kind : piggies.Kinds) {
    // Positive if piggies have to leave the village, negative if they go back. With 2 aboard, a
    // plan of 5 gives 3, and a plan of 0 gives -2.
    const std::int64_t boarding = kind.Aboard - cart.GetLoadedPiggyCount(kind.Id);
    if (boarding > 0) Piggies().RemovePiggy(kind.Id, boarding);
    if (boarding < 0) Piggies().AddPiggy(kind.Id, -boarding, false);
    // Takes the new total, not the difference that the two calls above use.
    if (boarding != 0) cart.SetLoadedPiggyCount(kind.Id, kind.Aboard, false);
  }
  for (const CrewStock::Kind& kind : birds.Kinds) {
    const std::int64_t boarding = kind.Aboard - cart.GetLoadedUnitCount(kind.Id);
    if (boarding > 0) Units().RemoveUnit(kind.Id, boarding);
    if (boarding < 0) Units().AddUnit(kind.Id, -boarding, false);
    if (boarding != 0) cart.SetLoadedUnitCount(kind.Id, kind.Aboard, false);
  }
  return {};
}

AutoPlayConditions CheckAutoPlay(const Cart& cart, std::int32_t mapId) {
  const auto map = MapRows().GetMap(mapId);
  const CartCapacity capacity = cart.GetCapacity();
  AutoPlayConditions conditions;
  conditions.CrewCount = MinCrewForTrip(cart);
  conditions.MinCrew = cart.TotalUnitCount() + cart.TotalPiggyCount() >= conditions.CrewCount;
  // A cart with room for piggies needs a job for them, and one without needs battles. The
  // condition that isn't checked keeps its default of true. An unknown map fails in either case.
  if (capacity.Piggies >= 1) {
    conditions.PiggyCount = map ? CountWorkersForMap(cart, *map) : 0;
    conditions.MinPiggy = conditions.PiggyCount > 0;
  } else {
    conditions.BabyPiggy = map && map->BattleCount > 0;
  }
  conditions.GateCount = CountFreeTripLots();
  conditions.MinGate = conditions.GateCount > 0;
  // Having no birds is fine, so a crew of piggies alone passes. Birds that are all healers don't.
  conditions.Unit = capacity.Units < 1 || cart.TotalUnitCount() == 0 || HasFighter(cart);
  return conditions;
}

}  // namespace talvora::Actions
