#pragma once

#include <cstdint>

namespace talvora {

// How long a factory takes for a job. `workingTime` is the percentage that is left at the level of the piggy in it.
std::int64_t ItemMakingSeconds(std::int32_t secondsForOne, std::int32_t amount, std::int32_t workingTime);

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
