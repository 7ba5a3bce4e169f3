#pragma once

#include "apps/playthrough/runner/Simulation.hpp"

namespace talvora::playthrough {

// All of these functions act on the current device, and throw a ScriptFailure if they fail.

// Logs in as a guest and answers all popups until the player is in the game.
void EnterGame(Simulation& simulation);

// Travels to the map or dungeon with this name, or to "Home", without opening any screens. Uses the current cart, or
// the first one if the player is at home. Returns when the loading screen has closed.
void TravelTo(Simulation& simulation, const std::string& map);

// Sends all deferred requests, restarts the game, and fails unless the player's data is the same as before.
void CompareWithServer(Simulation& simulation);

// Kills the game and restarts it. Fails if the player has lost or gained anything.
void KillAndCompareWithServer(Simulation& simulation);

}  // namespace talvora::playthrough
