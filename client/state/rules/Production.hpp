#pragma once

#include <cstdint>

#include "client/foundation/helpers/FinishPrice.hpp"

namespace talvora {

struct Proto_ItemMake;
struct Proto_UnitMake;

// How long a factory takes for a job. `workingTime` is the percentage that is left at the level of the piggy in it.
std::int64_t ItemMakingSeconds(std::int32_t secondsForOne, std::int32_t amount, std::int32_t workingTime);

// A batch of birds, or a factory's job. All are 0 for what the tables don't have.
std::int64_t SecondsFor(const Proto_UnitMake& batch);
std::int64_t SecondsFor(const Proto_ItemMake& job);
std::int32_t FinishPriceOf(const Proto_UnitMake& batch, std::int64_t now);
std::int32_t FinishPriceOf(const Proto_ItemMake& job, std::int64_t now);

// How the price of one more slot follows from the building's upgrade row.
struct SlotPricing {
  std::int32_t
      Type;  // 0: always the same; 1: grows from the first slot that is bought; 2: from the second one there is
  std::int32_t Price;
  std::int32_t PriceValue;
  std::int32_t FreeSlots;  // that come with the level
};
std::int64_t SlotAddPrice(const SlotPricing& pricing, std::int32_t slotCount);

// Gambles that the player has left. They come back one by one.
struct GambleTries {
  std::int32_t Count = 0;
  std::int64_t NextChargeTime = 0;  // Unix seconds

  // `interval` is in seconds; without one nothing comes back.
  void Recharge(std::int64_t now, std::int32_t max, std::int32_t interval);
  // The clock starts when the first of a full set is used. False if there is none left.
  bool Use(std::int64_t now, std::int32_t max, std::int32_t interval);
};

}  // namespace talvora
