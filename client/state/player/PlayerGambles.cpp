/*
 * Keeps a stock of game rounds that refills with time, and a counter for wins in a row. The
 * maximum and the refill interval are looked up in the function table for each call and handed to
 * `gamble_` together with the current time. Reading or setting the count first adds the rounds
 * that are due, so the stored count may lag behind until then.
 */
#include "client/state/player/PlayerGambles.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"

namespace talvora {
namespace {

constexpr std::int32_t MaxGambleSuccessiveCount = 5;

RowPtr<FunctionTables::Gamble> GambleRow() { return FunctionRows().GetGamble(0); }

std::int32_t GambleInterval() {
  const auto row = GambleRow();
  return row ? std::int32_t{row->GambleCountChargeTime} : 0;
}

}  // namespace

std::int32_t PlayerGambles::GetGambleCountMax() const {
  const auto row = GambleRow();
  return row ? std::int32_t{row->GambleCountMax} : 0;
}

std::int32_t PlayerGambles::GetGambleCount() {
  ChargeGambleCount();
  return gamble_.Count;
}

void PlayerGambles::SetGambleCount(std::int32_t count) {
  ChargeGambleCount();  // first adds the gambles that are due, or they would be added to `count` later
  // If the row is missing, the maximum is 0 and so is the result. With a maximum of 5, a count of
  // 7 becomes 5.
  gamble_.Count = std::clamp(count, 0, GetGambleCountMax());
}

void PlayerGambles::SetGambles(std::int32_t count, std::int64_t lastChargeTime) {
  SetGambleCount(count);
  // Must follow SetGambleCount, which still recharges with the old time. For example, a last
  // charge at 1000 and an interval of 600 give 1600.
  if (count < GetGambleCountMax()) gamble_.NextChargeTime = lastChargeTime + GambleInterval();
}

void PlayerGambles::DecreaseGambleCount() { gamble_.Use(Timer::Now(), GetGambleCountMax(), GambleInterval()); }
void PlayerGambles::ChargeGambleCount() { gamble_.Recharge(Timer::Now(), GetGambleCountMax(), GambleInterval()); }
std::uint64_t PlayerGambles::GetGambleCountChargeTime() const { return gamble_.NextChargeTime; }
void PlayerGambles::SetGambleCountChargeTime(std::uint64_t time) {
  gamble_.NextChargeTime = static_cast<std::int64_t>(time);
}

std::uint32_t PlayerGambles::GetGambleCountRemainChargeMillisecondTime() const {
  const std::int64_t now = static_cast<std::int64_t>(Timer::GetUnixMillisecondsTime());
  // A time that has passed gives 0 instead of wrapping around. A charge at second 100 leaves 1500
  // ms when the clock shows 98500 ms.
  return static_cast<std::uint32_t>(std::max<std::int64_t>(gamble_.NextChargeTime * 1000 - now, 0));
}

void PlayerGambles::SetGambleSuccessiveCount(std::int32_t count) {
  gambleSuccessiveCount_ = std::clamp(count, 0, MaxGambleSuccessiveCount);
}

void PlayerGambles::IncreaseGambleSuccessiveCount() {
  // Runs from 0 to 5 and then starts again: 4 becomes 5, and 5 becomes 0.
  gambleSuccessiveCount_ = gambleSuccessiveCount_ == MaxGambleSuccessiveCount ? 0 : gambleSuccessiveCount_ + 1;
}

}  // namespace talvora
