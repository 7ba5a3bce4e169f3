#pragma once

namespace talvora {

class ActingPlayer;

// Gives the player every event that he lacks: the tutorial's first unless he is through with it, a quest for each slot
// of the board and for each character, the missions of the day and the week with what waits for the next ones, and the
// lasting and beginner missions. A second call changes nothing.
//
// Call it only where the client takes the whole list from the answer: else the two ends count serials apart.
void Deal(ActingPlayer& player);

}  // namespace talvora
