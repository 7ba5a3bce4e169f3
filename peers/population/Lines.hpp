#pragma once

#include <map>
#include <stdexcept>
#include <string>

#include "peers/player/ActingPlayer.hpp"
#include "peers/population/Words.hpp"

namespace talvora {

// What the lines of a prepared player do, by their first word.
using Lines = std::map<std::string, void (*)(ActingPlayer&, Words&), std::less<>>;

const Lines& GoodsLines();
const Lines& VillageLines();
const Lines& CommunityLines();  // those that name a neighbour or a guild

inline void Require(bool holds, const char* otherwise) {
  if (!holds) throw std::invalid_argument(otherwise);
}

}  // namespace talvora
