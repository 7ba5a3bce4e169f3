// Clearing bushes in the village, and opening the boxes found under them.
#pragma once

#include <vector>

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/VillageGrid.hpp"
#include "client/state/rules/checks/Bushes.hpp"

namespace talvora::Actions {

struct ClearedBush {
  std::vector<std::int32_t> Boxes;  // unique ids
  Gains Gained;
};

// Clears a bush. The boxes under it appear on the cells that it covered, except for the cells in `spared`. Shows no
// wait sign, because an explosion plays in the meantime.
Reply<ClearedBush> ClearBush(std::int32_t bushId, const std::vector<GridPoint>& spared = {});
// Clears the bush without checking CanClearBush, for callers that have already checked it, and for the developers'
// panels.
Reply<ClearedBush> ClearBushUnchecked(std::int32_t bushId, const std::vector<GridPoint>& spared);

Reply<Gains> OpenBox(std::int32_t uniqueId);

}  // namespace talvora::Actions
