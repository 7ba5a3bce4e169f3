#pragma once

#include <map>

#include "peers/server/StoredFields.hpp"

namespace talvora {

// How a player behaved in the chat. All times are Unix seconds.
struct ChatRecord final : StoredFields<ChatRecord> {
  static constexpr const char* Name = "chat";
  static constexpr bool OutlivesVillage = true;

  std::int64_t BannedUntil = 0;                     // asked for by his own client, because he wrote too much
  std::int64_t BannedByReportsUntil = 0;            // because others have reported him
  std::map<std::int64_t, std::int64_t> Reported;    // whom he has reported, and when
  std::map<std::int64_t, std::int64_t> ReportedBy;  // who has reported him, and when

  auto Fields() { return std::tie(BannedUntil, BannedByReportsUntil, Reported, ReportedBy); }
};

}  // namespace talvora
