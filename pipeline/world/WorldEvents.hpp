#pragma once

#include <filesystem>

#include "pipeline/events/ScriptVocabulary.hpp"
#include "pipeline/world/WorldTables.hpp"

namespace talvora {

// Reads and checks the sources in `folder`/events, and fills the table of events with them. Returns the names that
// they could use; it refers to the tables.
ScriptVocabulary readWorldEvents(const std::filesystem::path& folder, WorldTables& tables, const WorldSchema& schema,
                                 const TextKeys& texts, Mistakes& mistakes);

}  // namespace talvora
