#pragma once

#include "client/actions/Costs.hpp"
#include "client/ui/scenes/ways/UINotEnough.hpp"

namespace talvora {

// Calls `goOn` immediately if the player has all materials. Otherwise offers to buy the missing ones for gems, and
// calls `goOn` if the player accepts.
inline void PromptForMissingMaterials(const Actions::Materials& materials, Action<Actions::Missing> goOn) {
  std::vector<std::pair<std::int32_t, std::int32_t>> missing;
  for (const auto& [id, count] : Actions::FindMissingMaterials(materials))
    missing.emplace_back(id, static_cast<std::int32_t>(count));
  if (missing.empty()) return goOn(Actions::Missing::Refuse);
  UINotEnough::Open().Init(missing, {NoOwner, [goOn](std::int32_t) { goOn(Actions::Missing::BuyForGems); }});
}

}  // namespace talvora
