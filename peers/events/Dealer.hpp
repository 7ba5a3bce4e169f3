#pragma once

namespace talvora {

class ActingPlayer;

// Adds all events that the player should have and hasn't: the first step of the tutorial unless it is completed, a
// quest for each slot of the board and for each character, the daily and weekly missions with their triggers, and the
// permanent and beginner missions. A second call changes nothing.
//
// Only call this for requests whose answer replaces the client's whole list of events. Otherwise client and server
// would assign different serials.
void Deal(ActingPlayer& player);

}  // namespace talvora
