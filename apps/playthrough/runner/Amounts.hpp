#pragma once

#include "apps/playthrough/player/Script.hpp"

namespace talvora::playthrough {

// Reads such as "gold 900", "item Timber 30", "bird Goose level 2" or "\"building 3 level\" 2": the name of one of the
// PlayerFacts and its value. Items, piggies and birds go by their ids, or by their names in the tables.
ScriptCondition HasAmount(ScriptLine& line);

}  // namespace talvora::playthrough
