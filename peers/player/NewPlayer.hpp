#pragma once

namespace talvora {

class ActingPlayer;
class SampleWorld;

// Gives a player who comes for the first time what the content says.
void StartNewPlayer(ActingPlayer& player, const SampleWorld& content);

}  // namespace talvora
