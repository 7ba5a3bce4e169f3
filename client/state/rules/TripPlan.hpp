#pragma once

#include <cstdint>
#include <functional>
#include <utility>
#include <vector>

namespace talvora {

class MapRow;

// What a cart does on a trip by itself: each piggy works at its trade as often as the cart's row says, and the birds
// fight the groups on the way.
struct TripPlan {
  std::int64_t Seconds = 60;
  std::vector<std::pair<std::int32_t, std::int64_t>> Items;
  std::int64_t BirdsSpent = 0;
};

// `piggies` is how many of a kind are aboard. A fight that the birds are too few for is left out.
TripPlan PlanTrip(const MapRow& map, std::int32_t rounds, std::int64_t birds,
                  const std::function<std::int64_t(std::int32_t)>& piggies);

}  // namespace talvora
