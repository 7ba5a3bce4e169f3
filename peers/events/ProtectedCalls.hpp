#pragma once

#include <cstdint>
#include <string>

#include "client/scripts/ScriptHost.hpp"

namespace talvora {

// True if a script of `caller` runs the protected script `name` of the event `eventId`, directly or through other
// scripts. Protected scripts run on both client and server.
bool CallsProtectedScript(GameEventSystem::ScriptHost& host, const GameEventSystem::GameEvent& caller,
                          std::int32_t eventId, const std::string& name);

}  // namespace talvora
