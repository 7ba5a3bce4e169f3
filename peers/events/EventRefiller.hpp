#pragma once

namespace talvora {

class ActingPlayer;

// Adds all events that the player is missing: the first step of the tutorial unless it is completed, a quest for each
// empty slot of the board, a quest from each character, and the daily, weekly, permanent and beginner missions. Calling
// it again changes nothing until a new day begins.
//
// Only call it for requests whose answer replaces the client's whole list of events. Otherwise, client and server would
// give new events different serials.
void AddMissingEvents(ActingPlayer& player);

}  // namespace talvora
