// Return the names of the sprites for a kind of resource, and for the piggy that gathers it. Empty if the kind is
// unknown.
#pragma once

#include <string>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

std::string ResourceSpriteOf(MapResourceSort sort);
std::string PiggySpriteOf(MapResourceSort sort, bool hasFinished);

}  // namespace talvora
