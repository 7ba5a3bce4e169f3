#pragma once

#include <set>
#include <string>
#include <vector>

#include "content/world/MapLayout.hpp"
#include "content/world/SampleWorld.hpp"
#include "content/world/WorldTables.hpp"

namespace talvora {

// Refuses rows that refer to nothing, and whatever else the client could not load or would trip over.
void checkTables(const WorldTables& tables, const WorldSchema& schema, const std::vector<WorldText>& texts,
                 Mistakes& mistakes);

// All pictures, models, effects and sounds that the tables and layouts name.
std::set<WorldAsset> collectAssets(const WorldTables& tables, const std::vector<MapLayout>& layouts);

}  // namespace talvora
