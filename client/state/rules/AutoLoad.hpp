// Chooses a cart's crew automatically.
#pragma once

#include <cstdint>
#include <vector>

#include "client/state/rules/CartCargo.hpp"

namespace talvora {

// All birds, or all gathering piggies, that a cart could take along.
struct CrewStock {
  struct Kind {
    std::int32_t Id = 0;
    std::int64_t Aboard = 0;
    std::int64_t Total = 0;  // aboard and at home
  };
  std::vector<Kind> Kinds;  // piggies by ascending id
  std::int64_t CapacityAtHome = 0;
};

// Chooses the cart's crew, and sets `Aboard` for each kind of bird and piggy. `gatherers` contains the ids of the
// piggies that have work on the map. Tries to leave birds and piggies aboard if the village has no room for them.
void PlanAutoLoad(const CartCapacity& capacity, const std::vector<std::int32_t>& gatherers, CrewStock& birds,
                  CrewStock& piggies);

}  // namespace talvora
