#pragma once

#include "content/world/MapLayout.hpp"
#include "content/world/MapPicture.hpp"
#include "content/world/WorldTables.hpp"

namespace talvora {

// Places everything that a map picture shows, with the ids and models that the tables give it.
MapLayout buildMapLayout(const MapPicture& picture, const WorldTables& tables, Mistakes& mistakes);

}  // namespace talvora
