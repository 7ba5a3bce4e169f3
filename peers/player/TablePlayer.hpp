#pragma once

#include <memory>

namespace talvora {

class ActingPlayer;
class MasterDataPlayer;

// What the tables and the checks ask of a player, answered from his record. He must outlive it.
std::shared_ptr<const MasterDataPlayer> ViewOf(ActingPlayer& player);

}  // namespace talvora
