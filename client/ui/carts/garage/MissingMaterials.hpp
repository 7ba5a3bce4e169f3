#pragma once

#include "client/actions/Costs.hpp"
#include "client/ui/scenes/ways/UINotEnough.hpp"

namespace talvora {

// Goes on at once where the player has all of the materials, and else when he has agreed to buy the rest for gems.
inline void OfferMissingMaterials(const Actions::Materials& materials, Action<Actions::Missing> goOn) {
  std::vector<std::pair<std::int32_t, std::int32_t>> missing;
  for (const auto& [id, count] : Actions::MissingOf(materials))
    missing.emplace_back(id, static_cast<std::int32_t>(count));
  if (missing.empty()) return goOn(Actions::Missing::Refuse);
  UINotEnough::Open().Init(missing, {NoOwner, [goOn](std::int32_t) { goOn(Actions::Missing::BuyForGems); }});
}

}  // namespace talvora
