// The small pictures of a kind of resource, and of the piggy that gathers it. Empty for what is no such kind.
#pragma once

#include <string>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

std::string ResourceSpriteOf(MapResourceSort sort);
std::string PiggySpriteOf(MapResourceSort sort, bool hasFinished);

}  // namespace talvora
