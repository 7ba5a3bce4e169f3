#pragma once

#include <set>
#include <vector>

#include "pipeline/world/MapLayout.hpp"
#include "pipeline/world/SampleWorld.hpp"
#include "pipeline/world/WorldTables.hpp"

namespace talvora {

// Returns all pictures, models, effects and sounds that tables and layouts refer to, with the paths that the client
// uses.
std::set<WorldAsset> collectAssets(const WorldTables& tables, const WorldSchema& schema,
                                   const std::vector<MapLayout>& layouts);

}  // namespace talvora
