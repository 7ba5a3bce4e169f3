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

// Sets how many of each kind are aboard. Divides the seats evenly among the kinds of birds, and among the kinds of
// piggies in `gatherers`, which are those that the map has work for. Birds and piggies for which the village has no
// room stay aboard if possible.
void PlanAutoLoad(const CartCapacity& capacity, const std::vector<std::int32_t>& gatherers, CrewStock& birds,
                  CrewStock& piggies);

}  // namespace talvora
