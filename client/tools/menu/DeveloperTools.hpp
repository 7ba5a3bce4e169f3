#pragma once

namespace talvora::DeveloperTools {

// Call it once the game has been started. Each tool comes up as soon as the game has what it needs; outside development
// nothing happens.
void Offer();

}  // namespace talvora::DeveloperTools
