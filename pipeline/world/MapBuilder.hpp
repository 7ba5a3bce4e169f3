#pragma once

#include "pipeline/world/MapLayout.hpp"
#include "pipeline/world/MapPicture.hpp"
#include "pipeline/world/WorldTables.hpp"

namespace talvora {

// Places everything that a map picture shows, with the ids and models that the tables give it.
MapLayout buildMapLayout(const MapPicture& picture, const WorldTables& tables, Mistakes& mistakes);

}  // namespace talvora
