#pragma once

namespace talvora::DeveloperTools {

// Registers the tools, which open when the game starts. Does nothing outside development. Call it after the game was
// created.
void Register();

}  // namespace talvora::DeveloperTools
