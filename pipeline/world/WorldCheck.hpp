#pragma once

#include "pipeline/world/WorldTables.hpp"

namespace talvora {

// Refuses rows that refer to nothing, and whatever else the client could not load or would trip over.
void checkTables(const WorldTables& tables, const WorldSchema& schema, const TextKeys& texts, Mistakes& mistakes);

}  // namespace talvora
