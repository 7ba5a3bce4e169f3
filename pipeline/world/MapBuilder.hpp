#pragma once

#include "pipeline/world/MapLayout.hpp"
#include "pipeline/world/MapPicture.hpp"
#include "pipeline/world/WorldTables.hpp"

namespace talvora {

// Creates a map's layout from its drawing. The objects' ids and models come from the tables.
MapLayout buildMapLayout(const MapPicture& picture, const WorldTables& tables, Mistakes& mistakes);

}  // namespace talvora
