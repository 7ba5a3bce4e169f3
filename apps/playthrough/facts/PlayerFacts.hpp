#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace talvora {

// The player's data as numbers with names such as "gold", "item 10000" or "building 3 level". The server must return
// the same data after a restart. Zeros are left out. Fetch the player's market stand first, or its offers are missing.
using PlayerFacts = std::map<std::string, std::int64_t>;
PlayerFacts FactsOfPlayer();
// True if `name` has the form of a fact's name.
bool IsFactName(const std::string& name);

// Returns a line for each fact that differs; empty if all are equal.
std::string DescribeDifferences(const PlayerFacts& held, const PlayerFacts& loaded);

}  // namespace talvora
