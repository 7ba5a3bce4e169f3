#pragma once

#include "pipeline/world/WorldTables.hpp"

namespace talvora {

// Reports rows that refer to missing rows, and values that the client can't load.
void checkTables(const WorldTables& tables, const WorldSchema& schema, const TextKeys& texts, Mistakes& mistakes);

}  // namespace talvora
