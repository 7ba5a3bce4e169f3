// Clearing the bushes of the village, and opening the boxes that lay under them.
#pragma once

#include <vector>

#include "client/actions/Gains.hpp"
#include "client/state/rules/VillageGrid.hpp"

namespace talvora::Actions {

struct ClearedBush {
  std::vector<std::int32_t> Boxes;  // their unique ids
  Gains Gained;
};

Verdict CanClearBush(std::int32_t bushId);
// Its boxes fall on free cells under it, but for `spared` ones. No wait sign: the blast plays meanwhile.
Reply<ClearedBush> ClearBush(std::int32_t bushId, const std::vector<GridPoint>& spared = {});
// The same without the check, for the developers' panels and for whoever has just made it.
Reply<ClearedBush> AskToClearBush(std::int32_t bushId, const std::vector<GridPoint>& spared);

// The rewards of a bush that is being cleared meanwhile need their room too.
Verdict CanOpenBox(std::int32_t uniqueId, std::int32_t clearingBushId = 0);
Reply<Gains> OpenBox(std::int32_t uniqueId);

}  // namespace talvora::Actions
