#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace talvora {

// Everything that the client stores about the player and must get back from the server after a restart, as numbers with
// names such as "gold", "item 10000" or "building 3 level". Zeros are left out. The offers of the player's stand are
// only loaded when the stand is fetched: fetch it before comparing.
using PlayerFacts = std::map<std::string, std::int64_t>;
PlayerFacts FactsOfPlayer();
// True if `name` has the form of a fact's name.
bool IsFactName(const std::string& name);

// Returns a line for each fact that differs; empty if all are equal.
std::string Differences(const PlayerFacts& held, const PlayerFacts& loaded);

}  // namespace talvora
