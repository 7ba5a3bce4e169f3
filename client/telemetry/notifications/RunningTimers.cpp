#include "client/telemetry/notifications/RunningTimers.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/state/GameData.hpp"

namespace talvora {
namespace {

// Each is in seconds, and 0 where there is nothing to wait for.

std::int64_t UntilGoods(GameData& data) { return std::max(data.GetItemManager().GetLastMakeItemCompleteTime(), 0); }

std::int64_t UntilPiggies(GameData& data) {
  std::int64_t longest = 0;
  for (const Proto_PiggyGrowUp& growUp : data.GetPiggyManager().GetPiggyGrowUpList())
    longest = std::max(longest, growUp.CompleteTime - Timer::Now());
  return longest;
}

std::int64_t UntilBirds(GameData& data) {
  const auto& birds = data.GetUnitManager();
  return birds.GetUnitMakeInfo(0) ? birds.GetLastUnitCompleteTime() : 0;
}

std::int64_t UntilCarts(GameData& data) {
  std::int64_t longest = 0;
  for (const auto& cart : data.GetCartArray()) {
    if (cart->Status() == GameData::Cart::CartStatus::AutoPlay)
      longest = std::max(longest, cart->GetAutoPlayRemainTime(Timer::Now()));
  }
  return longest;
}

std::int64_t UntilDungeon(GameData& data) {
  std::int64_t shortest = 0;
  for (const auto& row : MasterData::Instance().GetDungeonList()) {
    const auto* dungeon = row->IsActive() ? data.GetDungeonManager().GetDungeon(row->GetId()) : nullptr;
    if (!dungeon || dungeon->GetState() == GameData::Dungeon::State::Unlocked) continue;
    const auto seconds = static_cast<std::int64_t>(dungeon->GetRemainTime());
    if (shortest == 0 || seconds < shortest) shortest = seconds;
  }
  return shortest;
}

}  // namespace

std::vector<RunningTimer> RunningTimers() {
  using PushId = PlayerTables::Push::PushId;
  std::vector<RunningTimer> timers;
  const auto add = [&](PushId id, std::int64_t seconds) {
    if (seconds != 0) timers.push_back({id, static_cast<std::int32_t>(seconds)});
  };
  GameData& data = GameData::Instance();
  add(PushId::Manufacture, UntilGoods(data));
  add(PushId::GrowPiggy, UntilPiggies(data));
  add(PushId::SummonBird, UntilBirds(data));
  add(PushId::AllCartAutoPlayComplete, UntilCarts(data));
  add(PushId::Dungeon, UntilDungeon(data));
  return timers;
}

}  // namespace talvora
