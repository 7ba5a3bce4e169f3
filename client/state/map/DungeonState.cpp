/*
 * Works out from the clock, at the time of asking, whether a dungeon is open, so nothing has to
 * run when a closing time passes. SetDungeons first adds the table dungeons as unlocked, then
 * closes those in the server's records.
 */
#include "client/state/map/DungeonState.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/protocol/messages/records/Battles.hpp"

namespace talvora {

using Dungeon = DungeonState::Dungeon;
using DungeonManager = DungeonState::DungeonManager;

// The stored state stays Regen after the time has passed; only the answer changes.
Dungeon::State Dungeon::GetState() const {
  return state_ == State::Regen && GetRemainTime() == 0 ? State::Unlocked : state_;
}

std::uint64_t Dungeon::GetRemainTime() const {
  const std::uint64_t now = Timer::GetUnixTime();
  return regenTime_ > now ? regenTime_ - now : 0;
}

void Dungeon::Clear(std::uint64_t regenTime) {
  state_ = State::Regen;
  regenTime_ = regenTime;
}

void DungeonManager::SetDungeons(const std::vector<Proto_Dungeon>& records) {
  for (const auto& row : DungeonRows().GetDungeonList()) AddDungeon(Dungeon(row->GetId(), Dungeon::State::Unlocked));
  // Ids without an entry are skipped. A negative time is raised to 0, as the unsigned cast would
  // otherwise turn -1 into a huge time.
  for (const Proto_Dungeon& record : records)
    if (Dungeon* dungeon = GetDungeon(record.MapId); dungeon && record.Status != 0)
      dungeon->Clear(static_cast<std::uint64_t>(std::max<std::int64_t>(record.RegenTime, 0)));
}

Dungeon* DungeonManager::GetDungeon(std::int32_t id) {
  const auto dungeon = dungeons_.find(id);
  return dungeon == dungeons_.end() ? nullptr : &dungeon->second;
}

}  // namespace talvora
