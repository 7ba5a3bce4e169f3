#pragma once

#include <memory>

namespace talvora {

class MasterDataPlayer;

// Returns the player as the tables and rules see it, with the values of GameData.
std::shared_ptr<const MasterDataPlayer> MakeTablePlayer();

}  // namespace talvora
