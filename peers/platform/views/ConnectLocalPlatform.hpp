#pragma once

#include "peers/platform/LocalPlatform.hpp"

namespace talvora {

// Connects the game to a simulated platform and phone, and shows their dialogs in the game. Call after
// GameSettings::Read and before the game starts. GameSettings::Platform overrides `settings`.
LocalPlatform& ConnectLocalPlatform(App& app, LocalPlatformSettings settings);

}  // namespace talvora
