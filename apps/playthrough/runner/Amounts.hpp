#pragma once

#include "apps/playthrough/player/Script.hpp"

namespace talvora::playthrough {

// Reads a condition such as "gold 900", "item Timber 30" or "bird Goose level 2": the name of a fact (see PlayerFacts)
// and its value. Items, piggies and birds can be given by id or by their name in the tables. Other names that contain
// spaces must be quoted.
ScriptCondition ReadAmountCondition(ScriptLine& line);

}  // namespace talvora::playthrough
