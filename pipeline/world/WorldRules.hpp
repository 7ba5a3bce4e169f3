// What no single column can tell: rows, layouts and the village must fit together.
#pragma once

#include <vector>

#include "pipeline/world/MapLayout.hpp"
#include "pipeline/world/SampleWorld.hpp"
#include "pipeline/world/WorldTables.hpp"

namespace talvora {

void checkRules(const WorldTables& tables, Mistakes& mistakes);

void checkLayouts(const std::vector<MapLayout>& layouts, const WorldTables& tables, Mistakes& mistakes);

// The buildings of a new player have to stand on free ground, apart from each other.
void checkVillage(const std::vector<StartBuilding>& buildings, const std::vector<int>& openBushes,
                  const WorldTables& tables, Mistakes& mistakes);

}  // namespace talvora
