#pragma once

namespace talvora::DeveloperTools {

// Registers the tools, which open when the game starts. Does nothing outside development. Call it after creating the
// game.
void Register();

}  // namespace talvora::DeveloperTools
