#pragma once

#include "pipeline/world/WorldTables.hpp"

namespace talvora {

// Reports enumerations, tables and columns that the schema lacks or that the game doesn't know. Call it before reading
// the tables, because their reader relies on these names.
void checkSchema(const WorldSchema& schema, Mistakes& mistakes);

// Reports rows that refer to missing rows, and values that the client can't load.
void checkTables(const WorldTables& tables, const WorldSchema& schema, const TextKeys& texts, Mistakes& mistakes);

}  // namespace talvora
