#pragma once

#include <memory>

namespace talvora {

class ActingPlayer;
class MasterDataPlayer;

// Returns a view of the player's record for the tables and rules. `player` must outlive it.
std::shared_ptr<const MasterDataPlayer> MakePlayerView(ActingPlayer& player);

}  // namespace talvora
