/*
 * Works out how long production takes, what finishing it early or adding a slot costs, and how
 * gambles recharge. SecondsFor reads a job's duration from the master tables, and FinishPriceOf
 * passes it to FinishPrice together with the time that remains. GambleTries keeps its own count
 * and clock.
 */
#include "client/state/rules/Production.hpp"

#include <algorithm>
#include <cmath>

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/protocol/messages/records/Village.hpp"

namespace talvora {

std::int64_t ItemMakingSeconds(std::int32_t secondsForOne, std::int32_t amount, std::int32_t workingTime) {
  // Widened first, since the product may exceed 32 bits. One item of 7 seconds at 95 percent gives
  // 665, which becomes 6 seconds.
  const std::int64_t hundredths = std::int64_t{secondsForOne} * amount * workingTime;
  // Client and server must both use single precision, or long jobs would end at different seconds.
  return static_cast<std::int64_t>(std::floor(static_cast<float>(hundredths) / 100.0));
}

std::int64_t SecondsFor(const Proto_UnitMake& batch) {
  const auto row = UnitRows().GetUnitUpgrade(batch.UnitId, static_cast<std::uint32_t>(batch.UnitLevel));
  return row ? std::int64_t{row->GetProduceTime()} * batch.Amount : 0;
}

std::int32_t FinishPriceOf(const Proto_UnitMake& batch, std::int64_t now) {
  const auto row = UnitRows().GetUnitUpgrade(batch.UnitId, static_cast<std::uint32_t>(batch.UnitLevel));
  if (!row) return 0;
  const std::int64_t total = SecondsFor(batch);
  return FinishPrice(std::int64_t{row->GetProduceCompletePrice()} * batch.Amount, batch.StartTime + total - now, total);
}

std::int64_t SecondsFor(const Proto_ItemMake& job) {
  const auto item = ItemRows().GetItem(job.ItemId);
  if (!item) return 0;
  const auto piggy = PiggyRows().GetPiggyByItemGroupId(item->GetGroupId());
  // Without a piggy or its level row, the job takes the normal time.
  const auto worker = piggy ? PiggyRows().GetPiggyLevelup(piggy->LevelUpId, job.PiggyLevel) : nullptr;
  return ItemMakingSeconds(item->GetManufactureSecondsTime(), job.Amount,
                           worker ? worker->GetWorkingTimeReduceValue100() : 100);
}

std::int32_t FinishPriceOf(const Proto_ItemMake& job, std::int64_t now) {
  const auto item = ItemRows().GetItem(job.ItemId);
  if (!item) return 0;
  const std::int64_t total = SecondsFor(job);
  return FinishPrice(std::int64_t{item->GetManufactureInstantCompletePrice()} * job.Amount, job.StartTime + total - now,
                     total);
}

std::int64_t SlotAddPrice(const SlotPricing& pricing, std::int32_t slotCount) {
  const auto growing = [&](std::int32_t bought) {
    // Never negative, even with fewer slots than free ones. Type 1 with 5 slots, 3 of them free,
    // Price 10 and PriceValue 2 gives 40.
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
  // The 1 is the gamble due at NextChargeTime itself. At 130 seconds past it with an interval of
  // 60, 3 are due, and if all fit, the next comes in 50 seconds.
  const std::int64_t due = (now - NextChargeTime) / interval + 1;
  const std::int64_t added = std::min<std::int64_t>(due, max - Count);
  Count += static_cast<std::int32_t>(added);
  NextChargeTime += added * interval;
}

bool GambleTries::Use(std::int64_t now, std::int32_t max, std::int32_t interval) {
  Recharge(now, max, interval);
  if (Count <= 0) return false;
  // Must come after Recharge and before the decrement. Below the maximum, a wait is already
  // running and must not restart.
  if (Count >= max) NextChargeTime = now + interval;
  --Count;
  return true;
}

}  // namespace talvora
