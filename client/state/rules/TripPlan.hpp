#pragma once

#include <cstdint>
#include <functional>
#include <utility>
#include <vector>

namespace talvora {

class CartRow;
class MapRow;

// What a cart does on a trip by itself: each piggy works at its trade as often as the cart's row says, and the birds
// fight the groups on the way.
struct TripPlan {
  using Goods = std::vector<std::pair<std::int32_t, std::int64_t>>;

  std::int64_t Seconds = 60;
  Goods Items;  // as many as it has room for: what the fights win, and a share of what each trade gathers
  std::int64_t BirdsSpent = 0;
};

// `piggies` is how many of a kind are aboard. A fight that the birds are too few for is left out.
TripPlan PlanTrip(const MapRow& map, const CartRow& cart, std::int64_t birds,
                  const std::function<std::int64_t(std::int32_t)>& piggies);

}  // namespace talvora
