#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace talvora {

// All that the client holds of the player and that a new start must bring back, as numbers with names such as "gold",
// "item 10000" or "building 3 level". What is 0 is left out. A start doesn't bring the offers of his stand: who
// compares them looks at the stand first.
using PlayerFacts = std::map<std::string, std::int64_t>;
PlayerFacts FactsOfPlayer();
// Whether a player could have a fact of that name.
bool IsFactName(const std::string& name);

// A line for each fact that is not the same in both; empty where they agree.
std::string Differences(const PlayerFacts& held, const PlayerFacts& loaded);

}  // namespace talvora
