#pragma once

#include "peers/platform/LocalPlatform.hpp"

namespace talvora {

// Gives the game a platform and a phone that run on this machine and show their views among the game's own. Call it
// before the game starts, and after GameSettings has read its lines: those called "platform-..." count before
// `settings`.
LocalPlatform& ConnectLocalPlatform(App& app, LocalPlatformSettings settings);

}  // namespace talvora
