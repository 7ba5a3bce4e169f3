#pragma once

#include <cstdint>
#include <functional>

namespace talvora {

struct Growth {
  std::int32_t Level = 1;
  std::int64_t Exp = 0;  // towards the next level
};

// The experience that a level needs; 0 for the last one.
using ExpNeeded = std::function<std::int64_t(std::int32_t level)>;

// A piggy gains one level at a time, and what is over stays with it. True for a new level.
bool GainPiggyExp(Growth& piggy, std::int64_t exp, const ExpNeeded& needed);

// Leads a player who has enough experience to the next level. False if he hasn't.
bool TakePlayerLevel(Growth& player, std::int32_t maxLevel, const ExpNeeded& needed);

// What a buff of so many percent makes of an amount. 0 is no buff.
std::int64_t Buffed(std::int64_t amount, std::int64_t percent);

}  // namespace talvora
