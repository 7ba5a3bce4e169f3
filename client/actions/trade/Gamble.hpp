// The "sun and moon" game. The server decides the outcome without knowing which side the player chose.
#pragma once

#include "client/protocol/messages/gameplay/Gamble.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Trade.hpp"

namespace talvora::Actions {

// Fetches the number of tries left.
Reply<> EnterGamble();

// Starts a game of "sun and moon", which uses up one of the player's tries.
Verdict StartGamble();
// Plays the game that was started with StartGamble. The player's gold is up to date when the reply completes.
Reply<ProcessGambleResponse> PlayGamble();

// Pays for a game instead of using a try, and plays it immediately.
Reply<ProcessGambleResponse> PlayGambleForGems();

}  // namespace talvora::Actions
