// The names of the sprites for each kind of resource, and for the piggies that gather it. Empty if the kind is unknown.
#pragma once

#include <string>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

std::string ResourceSpriteOf(MapResourceSort sort);
std::string PiggySpriteOf(MapResourceSort sort, bool hasFinished);

}  // namespace talvora
