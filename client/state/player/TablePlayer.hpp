#pragma once

#include <memory>

namespace talvora {

class MasterDataPlayer;

// Answers what the design tables ask about the player, from GameData.
std::shared_ptr<const MasterDataPlayer> MakeTablePlayer();

}  // namespace talvora
