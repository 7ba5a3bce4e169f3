// The game of sun and moon.
#pragma once

#include "client/actions/Verdict.hpp"
#include "client/protocol/messages/gameplay/Gamble.hpp"

namespace talvora::Actions {

// Uses one of his tries. He must have the gold that he can lose.
Verdict CanStartGamble();
Verdict StartGamble();
// Plays the game that was started. What he has won or lost is booked on the reply.
Reply<ProcessGambleResponse> PlayGamble();

}  // namespace talvora::Actions
