#pragma once

namespace talvora::DeveloperTools {

// Makes the developer tools open whenever the game starts. Does nothing unless GameSettings::IsDevelopment is true.
// Call it after StartGame.
void Register();

}  // namespace talvora::DeveloperTools
