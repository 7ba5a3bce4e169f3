#pragma once

namespace talvora {

class ActingPlayer;
class SampleWorld;

// Gives a new player the starting goods, buildings, cart and so on.
void SetUpNewPlayer(ActingPlayer& player, const SampleWorld& content);

}  // namespace talvora
