#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace talvora {

// The player's data as numbers with names such as "gold", "item 10000" or "building 3 level". Tests compare the data
// before and after a restart. Values of 0 are left out. Call Actions::FetchOwnStand first, or the offers at the
// player's stand are missing.
using PlayerFacts = std::map<std::string, std::int64_t>;
PlayerFacts FactsOfPlayer();
// True for names that PlayerFacts can contain, such as "item 10000".
bool IsFactName(const std::string& name);

// Returns a line for each fact that differs; empty if all are equal.
std::string DescribeDifferences(const PlayerFacts& held, const PlayerFacts& loaded);

}  // namespace talvora
