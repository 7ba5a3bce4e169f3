#pragma once

#include "peers/platform/LocalPlatform.hpp"

namespace talvora {

// Connects the game to a local platform and phone, which show their views in the game. Call after GameSettings::Read
// and before the game starts. GameSettings::Platform overrides `settings`.
LocalPlatform& ConnectLocalPlatform(App& app, LocalPlatformSettings settings);

}  // namespace talvora
