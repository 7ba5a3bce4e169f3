#pragma once

#include <set>
#include <vector>

#include "pipeline/world/MapLayout.hpp"
#include "pipeline/world/SampleWorld.hpp"
#include "pipeline/world/WorldTables.hpp"

namespace talvora {

// All pictures, models, effects and sounds that the tables and layouts name, under the paths by which the client asks
// for them.
std::set<WorldAsset> collectAssets(const WorldTables& tables, const WorldSchema& schema,
                                   const std::vector<MapLayout>& layouts);

}  // namespace talvora
