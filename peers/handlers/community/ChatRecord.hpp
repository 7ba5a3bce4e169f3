#pragma once

#include <map>

#include "peers/server/StoredFields.hpp"

namespace talvora {

// A player's chat bans, and the reports by and against this player. All times are in Unix seconds.
struct ChatRecord final : StoredFields<ChatRecord> {
  static constexpr const char* Name = "chat";
  static constexpr bool OutlivesVillage = true;

  std::int64_t BannedUntil = 0;                     // requested by the player's own client because of spam
  std::int64_t BannedByReportsUntil = 0;            // after reports by other players
  std::map<std::int64_t, std::int64_t> Reported;    // players whom this player has reported, with times
  std::map<std::int64_t, std::int64_t> ReportedBy;  // players who have reported this player, with times

  auto Fields() { return std::tie(BannedUntil, BannedByReportsUntil, Reported, ReportedBy); }
};

}  // namespace talvora
