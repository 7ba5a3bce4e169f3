/*
 * Reduces the waiting times in the village and on the map to one number of seconds per kind. The
 * helpers read the state objects afresh on each call and keep nothing between calls. RunningTimers
 * gathers their results and drops the zeros, so a kind appears at most once and only if there is
 * something to report.
 */
#include "client/telemetry/notifications/RunningTimers.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora {
namespace {

// These functions return the remaining seconds, or 0 if there is nothing to wait for.

std::int64_t SecondsUntilGoods() { return std::max(Items().GetLastMakeItemCompleteTime(), 0); }

// Starting from 0 ignores piggies that are already grown. With completion times 150 and 250 at
// time 200, the differences are -50 and 50, and the result is 50.
std::int64_t SecondsUntilPiggies() {
  std::int64_t longest = 0;
  for (const Proto_PiggyGrowUp& growUp : Piggies().GetPiggyGrowUpList())
    longest = std::max(longest, growUp.CompleteTime - Timer::Now());
  return longest;
}

std::int64_t SecondsUntilBirds() {
  const auto& birds = Units();
  // Unlike the goods, this value isn't raised to 0, so it can be negative.
  return birds.GetUnitMakeInfo(0) ? birds.GetLastUnitCompleteTime() : 0;
}

std::int64_t SecondsUntilCarts() {
  std::int64_t longest = 0;
  for (const auto& cart : Carts().GetCartArray()) {
    // Carts in another status have no trip to wait for.
    if (cart->Status() == CartState::Cart::CartStatus::AutoPlay)
      longest = std::max(longest, cart->GetAutoPlayRemainTime(Timer::Now()));
  }
  return longest;
}

std::int64_t SecondsUntilDungeon() {
  std::int64_t shortest = 0;
  for (const auto& row : DungeonRows().GetDungeonList()) {
    const auto* dungeon = row->IsActive() ? Dungeons().GetDungeon(row->GetId()) : nullptr;
    if (!dungeon || dungeon->GetState() == DungeonState::Dungeon::State::Unlocked) continue;
    const auto seconds = static_cast<std::int64_t>(dungeon->GetRemainTime());
    // Here 0 means that no dungeon has been found yet, so the first value is taken without
    // comparing. Remaining times of 300, 120 and 500 give 300, then 120.
    if (shortest == 0 || seconds < shortest) shortest = seconds;
  }
  return shortest;
}

}  // namespace

std::vector<RunningTimer> RunningTimers() {
  std::vector<RunningTimer> timers;
  const auto add = [&](PushId id, std::int64_t seconds) {
    // The test is for zero rather than for a positive number, which lets the negative value for
    // birds through.
    if (seconds != 0) timers.push_back({id, static_cast<std::int32_t>(seconds)});
  };
  add(PushId::Manufacture, SecondsUntilGoods());
  add(PushId::GrowPiggy, SecondsUntilPiggies());
  add(PushId::SummonBird, SecondsUntilBirds());
  add(PushId::AllCartAutoPlayComplete, SecondsUntilCarts());
  add(PushId::Dungeon, SecondsUntilDungeon());
  return timers;
}

}  // namespace talvora
