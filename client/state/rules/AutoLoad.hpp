// Putting a cart's crew together in one step.
#pragma once

#include <cstdint>
#include <vector>

#include "client/state/rules/CartCargo.hpp"

namespace talvora {

// All of the player's birds, or all of his gathering piggies, that can be aboard this cart.
struct CrewStock {
  struct Kind {
    std::int32_t Id = 0;
    std::int64_t Aboard = 0;
    std::int64_t Total = 0;  // aboard and at home
  };
  std::vector<Kind> Kinds;  // piggies by ascending id
  std::int64_t PlacesAtHome = 0;
};

// Sets how many of each kind are aboard: the birds evenly, the piggies evenly over `gatherers`, the kinds that the map
// has work for. Those for whom the village has no room stay aboard as far as the cart has places.
void PlanAutoLoad(const CartPlaces& places, const std::vector<std::int32_t>& gatherers, CrewStock& birds,
                  CrewStock& piggies);

}  // namespace talvora
