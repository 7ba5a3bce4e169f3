#pragma once

#include "client/world/layout/MapInfo.hpp"

namespace talvora {

class MapObjectComposition;

// The layout with the server's word on its resources, characters and groups, and with only the monsters that have a
// record now. All objects keep their positions. Throws a LayoutError where the two don't fit together.
MapInfo MergeLayout(MapInfo layout, const MapObjectComposition& composition);

}  // namespace talvora
