// Checks rules that involve several rows, tables or layouts.
#pragma once

#include <vector>

#include "pipeline/world/MapLayout.hpp"
#include "pipeline/world/SampleWorld.hpp"
#include "pipeline/world/WorldTables.hpp"

namespace talvora {

void checkRules(const WorldTables& tables, Mistakes& mistakes);

void checkLayouts(const std::vector<MapLayout>& layouts, const WorldTables& tables, Mistakes& mistakes);

// Checks that the buildings of new players are on free ground and don't overlap.
void checkVillage(const std::vector<StartBuilding>& buildings, const std::vector<int>& openBushes,
                  const WorldTables& tables, Mistakes& mistakes);

}  // namespace talvora
