/*
 * Predicts a cart trip's duration, goods and bird losses without changing any state. Fights are
 * counted first, and their spoils take cargo room before anything else. The goods of the piggies
 * then share the remaining room through DivideRoom.
 */
#include "client/state/rules/TripPlan.hpp"

#include <algorithm>

#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"

namespace talvora {
namespace {

// Divides the room evenly among the items. Room that one item doesn't need goes to the others.
void DivideRoom(TripPlan::Goods& goods, std::int64_t room) {
  // Small counts must come first, so that their unused share is still available to larger ones.
  // With room for 10, counts of 2, 6 and 9 become 2, 4 and 4.
  std::ranges::sort(goods, {}, &TripPlan::Goods::value_type::second);
  for (std::int64_t kinds = std::ssize(goods); auto& [item, count] : goods) {
    count = std::min(count, room / kinds--);
    room -= count;
  }
}

}  // namespace

TripPlan PlanTrip(const MapRow& map, const CartRow& cart, std::int64_t birds,
                  const std::function<std::int64_t(std::int32_t)>& piggies) {
  constexpr std::int64_t SecondsPerHour = 3600;
  TripPlan plan;
  std::int64_t room = cart.Inventory_Gain;
  // At least 1, because it is a divisor below.
  const std::int64_t birdsEach = std::max<std::int32_t>(map.Autoplay_BirdConsume, 1);
  const std::int64_t fights = std::min<std::int64_t>(map.BattleCount, birds / birdsEach);
  plan.BirdsSpent = fights * birdsEach;
  if (fights > 0 && map.DropItemId > 0) {
    // The row's reward is for all battles, so fewer fights earn a proportional part: 3 of 4 fights
    // with a reward of 10 give 30 / 4, which is 7.
    const std::int64_t spoils = std::min(map.BattleRewardCount * fights / map.BattleCount, room);
    plan.Items.emplace_back(map.DropItemId, spoils);
    room -= spoils;
  }

  TripPlan::Goods gathered;
  const std::int64_t rounds = std::max<std::int32_t>(cart.Auto_CartValue, 1);
  for (std::int32_t i = 0; i < map.GetAvailableResourceCount(); ++i) {
    const auto place = MapRows().GetMapObjectResource(map.GetId(), map.GetAvailableResource(i));
    const auto worker = place ? PiggyRows().GetPiggyByItemGroupId(place->GetItemGroupId()) : nullptr;
    const std::int64_t workers = worker ? piggies(worker->Id) : 0;
    if (workers == 0) continue;
    gathered.emplace_back(place->GetGatherItemId(), workers * rounds * place->GetGatherItemCount());
    // Piggies work at the same time, so the slowest place sets the duration, with the default of
    // 60 as the minimum.
    plan.Seconds =
        std::max<std::int64_t>(plan.Seconds, rounds * (place->GetGatherSecondsTime() + place->GetRegenSecondsTime()));
  }
  // Replaces the default, even with a shorter time: 2 fights at 4 rounds take 1800 seconds.
  if (gathered.empty() && fights > 0) plan.Seconds = fights * SecondsPerHour / rounds;
  DivideRoom(gathered, room);
  plan.Items.insert(plan.Items.end(), gathered.begin(), gathered.end());
  return plan;
}

}  // namespace talvora
