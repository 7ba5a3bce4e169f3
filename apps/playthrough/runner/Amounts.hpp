#pragma once

#include "apps/playthrough/player/Script.hpp"

namespace talvora::playthrough {

// Reads a condition such as "gold 900", "item Timber 30", "bird Goose level 2" or "\"building 3 level\" 2": the name of
// a fact (see PlayerFacts) and its value. Items, piggies and birds can be given by id or by their name in the tables.
ScriptCondition ReadAmountCondition(ScriptLine& line);

}  // namespace talvora::playthrough
