#pragma once

#include "peers/platform/LocalPlatform.hpp"

namespace talvora {

// Gives the game a platform that runs on this machine and shows its views among the game's own. Call it before the game
// starts.
LocalPlatform& ConnectLocalPlatform(App& app, LocalPlatformSettings settings);

}  // namespace talvora
