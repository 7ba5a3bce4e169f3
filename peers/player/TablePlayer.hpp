#pragma once

#include <memory>

namespace talvora {

class ActingPlayer;
class MasterDataPlayer;

// Lets tables and rules read the player's record. `player` must outlive the result.
std::shared_ptr<const MasterDataPlayer> ViewOf(ActingPlayer& player);

}  // namespace talvora
