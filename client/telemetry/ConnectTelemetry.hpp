#pragma once

#include <functional>

namespace talvora {

// Connects this folder's services to the game's events. Call once, before the player's data is loaded. The phone's
// notifications are only scheduled while `isGameStarted` returns true.
void ConnectTelemetry(std::function<bool()> isGameStarted);

}  // namespace talvora
