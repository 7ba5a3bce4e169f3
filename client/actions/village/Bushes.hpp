// Clearing the bushes of the village, and opening the boxes that lay under them.
#pragma once

#include <vector>

#include "client/actions/Gains.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/VillageGrid.hpp"
#include "client/state/rules/checks/Bushes.hpp"

namespace talvora::Actions {

struct ClearedBush {
  std::vector<std::int32_t> Boxes;  // their unique ids
  Gains Gained;
};

// Its boxes fall on free cells under it, but for `spared` ones. No wait sign: the blast plays meanwhile.
Reply<ClearedBush> ClearBush(std::int32_t bushId, const std::vector<GridPoint>& spared = {});
// The same without the check, for the developers' panels and for whoever has just made it.
Reply<ClearedBush> AskToClearBush(std::int32_t bushId, const std::vector<GridPoint>& spared);

Reply<Gains> OpenBox(std::int32_t uniqueId);

}  // namespace talvora::Actions
