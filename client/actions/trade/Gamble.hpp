// The game of sun and moon. The server decides each outcome, and never learns which side was chosen.
#pragma once

#include "client/protocol/messages/gameplay/Gamble.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Trade.hpp"

namespace talvora::Actions {

// Fetches how many tries he has left.
Reply<> EnterGamble();

// Uses one of his tries.
Verdict StartGamble();
// Plays the game that was started. What he has won or lost is booked on the reply.
Reply<ProcessGambleResponse> PlayGamble();

// Pays for a game instead of using a try, and plays it at once. Price and outcome are booked on the reply.
Reply<ProcessGambleResponse> BuyGamble();

}  // namespace talvora::Actions
