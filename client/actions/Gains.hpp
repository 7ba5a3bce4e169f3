#pragma once

#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/state/rules/Reservation.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora {

// A reward that an action has granted, as far as there was room for it. The reward is credited when `Token` is
// committed, or when its last copy is destroyed.
struct Gain {
  Rewards::Reward Reward;
  Reservation Token;
};
using Gains = std::vector<Gain>;

// The result of an action that grants rewards.
struct ActionResult : Verdict {
  ActionResult(Verdict verdict) : Verdict(verdict) {}
  ActionResult(Gains gains) : Gained(std::move(gains)) {}

  Gains Gained;
};

namespace Actions {

// Grants as much of the reward as there is room for, adds it to `gains`, and returns the granted count. For rewards
// from a response, use GrantFromResponse.
std::int64_t Grant(Gains& gains, const Rewards::Reward& reward);
Gains Grant(const Rewards& rewards);
Gains GrantExp(std::int32_t exp);
// Grants rewards from a response. Leaves out what the server has sent by mail because there was no room.
Gains GrantFromResponse(const Rewards& rewards);

}  // namespace Actions
}  // namespace talvora
