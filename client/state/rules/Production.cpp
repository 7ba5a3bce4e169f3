#include "client/state/rules/Production.hpp"

#include <algorithm>
#include <cmath>

namespace talvora {

std::int64_t ItemMakingSeconds(std::int32_t secondsForOne, std::int32_t amount, std::int32_t workingTime) {
  const std::int64_t hundredths = std::int64_t{secondsForOne} * amount * workingTime;
  // In single precision at both ends: long jobs would end at different seconds otherwise.
  return static_cast<std::int64_t>(std::floor(static_cast<float>(hundredths) / 100.0));
}

std::int32_t FinishPrice(std::int64_t fullPrice, std::int64_t remaining, std::int64_t total) {
  // Never more than all of it, though a clock that lags may say so.
  const std::int64_t price = total > 0 ? (fullPrice * std::min(remaining, total) + total - 1) / total : 0;
  return std::max(static_cast<std::int32_t>(price), 1);
}

std::int64_t SlotAddPrice(const SlotPricing& pricing, std::int32_t slotCount) {
  const auto growing = [&](std::int32_t bought) {
    return std::max<std::int64_t>(bought, 0) * pricing.Price * pricing.PriceValue;
  };
  switch (pricing.Type) {
    case 0:
      return pricing.Price;
    case 1:
      return growing(slotCount - pricing.FreeSlots);
    case 2:
      return growing(slotCount - 1);
    default:
      return 0;
  }
}

void GambleTries::Recharge(std::int64_t now, std::int32_t max, std::int32_t interval) {
  if (Count >= max || now < NextChargeTime || interval <= 0) return;
  const std::int64_t due = (now - NextChargeTime) / interval + 1;
  const std::int64_t added = std::min<std::int64_t>(due, max - Count);
  Count += static_cast<std::int32_t>(added);
  NextChargeTime += added * interval;
}

bool GambleTries::Use(std::int64_t now, std::int32_t max, std::int32_t interval) {
  Recharge(now, max, interval);
  if (Count <= 0) return false;
  if (Count >= max) NextChargeTime = now + interval;
  --Count;
  return true;
}

}  // namespace talvora
