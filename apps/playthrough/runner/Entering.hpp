#pragma once

#include "apps/playthrough/runner/Stage.hpp"

namespace talvora::playthrough {

// All of these act on the device in hand, and throw a ScriptFailure where they can't.

// Taps through whatever the start asks, as a guest, until the player is in the game and the title has gone.
void EnterGame(Stage& stage);

// To the map or dungeon of that name, or "Home", without the screens that lead there: with the cart in use, or else
// with the first one. It returns when the loading screen has gone.
void TravelTo(Stage& stage, const std::string& map);

// Delivers what is deferred, starts the game anew, and compares the player who is loaded with the one it held.
void Agree(Stage& stage);

// Kills the game as it stands and starts it anew: he still owns what he owned, and nothing twice.
void KillAndAgree(Stage& stage);

}  // namespace talvora::playthrough
