#pragma once

#include <functional>

namespace talvora {

// Lets the reporters hear the game's news. Once, before the player's data is loaded.
void ConnectTelemetry(std::function<bool()> isGameStarted);

}  // namespace talvora
