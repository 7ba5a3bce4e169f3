#include "client/state/rules/TripPlan.hpp"

#include <algorithm>

#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"

namespace talvora {

TripPlan PlanTrip(const MapRow& map, std::int32_t rounds, std::int64_t birds,
                  const std::function<std::int64_t(std::int32_t)>& piggies) {
  TripPlan plan;
  for (std::int32_t i = 0; i < map.GetAvailableResourceCount(); ++i) {
    const auto place = MapRows().GetMapObjectResource(map.GetId(), map.GetAvailableResource(i));
    const auto worker = place ? PiggyRows().GetPiggyByItemGroupId(place->GetItemGroupId()) : nullptr;
    const std::int64_t workers = worker ? piggies(worker->Id) : 0;
    if (workers == 0) continue;
    plan.Items.emplace_back(place->GetGatherItemId(), workers * rounds * place->GetGatherItemCount());
    plan.Seconds = std::max<std::int64_t>(
        plan.Seconds, std::int64_t{rounds} * (place->GetGatherSecondsTime() + place->GetRegenSecondsTime()));
  }
  const std::int64_t birdsEach = std::max<std::int32_t>(map.Autoplay_BirdConsume, 1);
  const std::int64_t fights = std::min<std::int64_t>(map.BattleCount, birds / birdsEach);
  plan.BirdsSpent = fights * birdsEach;
  if (fights > 0 && map.DropItemId > 0)
    plan.Items.emplace_back(map.DropItemId, map.BattleRewardCount * fights / map.BattleCount);
  return plan;
}

}  // namespace talvora
