#pragma once

#include "client/world/layout/MapInfo.hpp"

namespace talvora {

class MapObjectComposition;

// Returns the layout, updated with the server's resources, characters and monster groups, and without monsters that
// have no record. All objects keep their indices. Throws a LayoutError if the layout and the server's data don't match.
MapInfo MergeLayout(MapInfo layout, const MapObjectComposition& composition);

}  // namespace talvora
