#pragma once

#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/state/rules/Reservation.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora {

// A reward that an action has granted, with the count that there was room for. It is the player's once the token is
// committed or its last copy is gone, so a picture that never lands loses nothing.
struct Gain {
  Rewards::Reward Reward;
  Reservation Token;
};
using Gains = std::vector<Gain>;

// What came of an action that grants something.
struct Done : Verdict {
  Done(Verdict verdict) : Verdict(verdict) {}
  Done(Gains gains) : Gained(std::move(gains)) {}

  Gains Gained;
};

namespace Actions {

// Adds to `gains` what the village takes of the reward, and returns how many those are. A reward from the tables
// is cut to the room there is, as the server will cut it.
std::int64_t Grant(Gains& gains, const Rewards::Reward& reward);
Gains Grant(const Rewards& rewards);
Gains GrantExp(std::int32_t exp);
// The server has said how much of each went into the inventory, and has mailed the rest.
Gains GrantAnswered(const Rewards& rewards);

}  // namespace Actions
}  // namespace talvora
