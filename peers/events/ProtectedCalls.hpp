#pragma once

#include <cstdint>
#include <string>

#include "client/scripts/ScriptHost.hpp"

namespace talvora {

// Whether a script of the live event calls that protected script, itself or through the scripts that it calls.
bool CallsProtected(GameEventSystem::ScriptHost& host, const GameEventSystem::GameEvent& caller, std::int32_t eventId,
                    const std::string& name);

}  // namespace talvora
