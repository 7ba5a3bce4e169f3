// The game of sun and moon. The server decides each outcome, and never learns which side was chosen.
#pragma once

#include "client/actions/Verdict.hpp"
#include "client/protocol/messages/gameplay/Gamble.hpp"

namespace talvora::Actions {

// In gold, at the player's level. He must have the most that he can lose.
std::int64_t GambleStake();
inline std::int64_t MostLostInGamble() { return 2 * GambleStake(); }

// Fetches how many tries he has left.
Reply<> EnterGamble();

// Uses one of his tries. AtLimit where he has the gold, but no try.
Verdict CanStartGamble();
Verdict StartGamble();
// Plays the game that was started. What he has won or lost is booked on the reply.
Reply<ProcessGambleResponse> PlayGamble();

// Pays for a game instead of using a try, and plays it at once. Price and outcome are booked on the reply.
Verdict CanBuyGamble();
Reply<ProcessGambleResponse> BuyGamble();

}  // namespace talvora::Actions
