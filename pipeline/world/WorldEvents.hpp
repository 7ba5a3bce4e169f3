#pragma once

#include <filesystem>

#include "pipeline/events/ScriptVocabulary.hpp"
#include "pipeline/world/WorldTables.hpp"

namespace talvora {

// Reads and checks the event sources in `folder`/events, and adds the events to the tables. Returns the names that the
// sources can use. The returned object refers to `tables`.
ScriptVocabulary readWorldEvents(const std::filesystem::path& folder, WorldTables& tables, const WorldSchema& schema,
                                 const TextKeys& texts, Mistakes& mistakes);

}  // namespace talvora
