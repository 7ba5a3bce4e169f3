#pragma once

#include <memory>

namespace talvora {

class MasterDataPlayer;

// Returns the interface through which tables and rules read the player's state in GameData.
std::shared_ptr<const MasterDataPlayer> MakePlayerView();

}  // namespace talvora
