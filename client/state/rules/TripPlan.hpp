#pragma once

#include <cstdint>
#include <functional>
#include <utility>
#include <vector>

namespace talvora {

class CartRow;
class MapRow;

// The result of a cart's trip. Each piggy works as often as the cart's row says, while the birds fight groups of
// monsters. The fights only take extra time if no piggy works.
struct TripPlan {
  using Goods = std::vector<std::pair<std::int32_t, std::int64_t>>;

  std::int64_t Seconds = 60;
  Goods Items;  // what the piggies gather and what the monsters drop, limited to the cart's capacity
  std::int64_t BirdsSpent = 0;
};

// `piggies` returns how many of a kind are aboard. Fights without enough birds are skipped.
TripPlan PlanTrip(const MapRow& map, const CartRow& cart, std::int64_t birds,
                  const std::function<std::int64_t(std::int32_t)>& piggies);

}  // namespace talvora
