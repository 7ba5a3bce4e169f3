#pragma once

#include <cstdint>

#include "client/foundation/helpers/FinishPrice.hpp"

namespace talvora {

struct Proto_ItemMake;
struct Proto_UnitMake;

// Returns the duration of a factory's job. `workingTime` is the percentage of the normal time that the factory's piggy
// needs.
std::int64_t ItemMakingSeconds(std::int32_t secondsForOne, std::int32_t amount, std::int32_t workingTime);

// Return 0 if the tables don't have the bird or item.
std::int64_t SecondsFor(const Proto_UnitMake& batch);
std::int64_t SecondsFor(const Proto_ItemMake& job);
std::int32_t FinishPriceOf(const Proto_UnitMake& batch, std::int64_t now);
std::int32_t FinishPriceOf(const Proto_ItemMake& job, std::int64_t now);

// The columns of a building's upgrade row that determine the price of another slot.
struct SlotPricing {
  std::int32_t Type;  // 0: constant; 1: grows with the bought slots; 2: grows with all slots after the first
  std::int32_t Price;
  std::int32_t PriceValue;
  std::int32_t FreeSlots;  // included in the building's level
};
std::int64_t SlotAddPrice(const SlotPricing& pricing, std::int32_t slotCount);

// The player's remaining gambles. One is added after each interval, up to the maximum.
struct GambleTries {
  std::int32_t Count = 0;
  std::int64_t NextChargeTime = 0;  // Unix seconds

  // `interval` is in seconds. If it is 0, no gambles are added.
  void Recharge(std::int64_t now, std::int32_t max, std::int32_t interval);
  // Uses one gamble. Returns false if none is left. If the count was at its maximum, the wait for the next gamble
  // starts now.
  bool Use(std::int64_t now, std::int32_t max, std::int32_t interval);
};

}  // namespace talvora
