#pragma once

#include "client/world/layout/MapInfo.hpp"

namespace talvora {

class MapObjectComposition;

// Updates the layout's resources, characters and monster groups with the server's data, and removes monsters without a
// record. The indices of the objects don't change. Throws a LayoutError if the layout and the server's data don't
// match.
MapInfo MergeLayout(MapInfo layout, const MapObjectComposition& composition);

}  // namespace talvora
