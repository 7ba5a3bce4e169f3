#pragma once

#include <map>
#include <stdexcept>
#include <string>

#include "peers/player/ActingPlayer.hpp"
#include "peers/population/Words.hpp"

namespace talvora {

// Maps the first word of a line to the command that it runs. The commands change a player's state, such as goods or
// buildings.
using Lines = std::map<std::string, void (*)(ActingPlayer&, Words&), std::less<>>;

const Lines& GoodsCommands();
const Lines& VillageCommands();
const Lines& CommunityCommands();  // commands that name a neighbour or a guild

inline void Require(bool holds, const char* otherwise) {
  if (!holds) throw std::invalid_argument(otherwise);
}

}  // namespace talvora
