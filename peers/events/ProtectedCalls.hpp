#pragma once

#include <cstdint>
#include <string>

#include "client/scripts/ScriptHost.hpp"

namespace talvora {

// True if a script of the event calls the protected script `name`, directly or through other scripts.
bool CallsProtectedScript(GameEventSystem::ScriptHost& host, const GameEventSystem::GameEvent& caller,
                          std::int32_t eventId, const std::string& name);

}  // namespace talvora
