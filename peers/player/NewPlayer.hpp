#pragma once

namespace talvora {

class ActingPlayer;
class SampleWorld;

// Gives a new player the goods, buildings and so on that the content defines.
void StartNewPlayer(ActingPlayer& player, const SampleWorld& content);

}  // namespace talvora
