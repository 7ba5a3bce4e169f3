#pragma once

#include <map>

#include "peers/server/States.hpp"

namespace talvora {

// How a player behaved in the chat. All times are Unix seconds.
class ChatRecord : public StoredState {
 public:
  static constexpr const char* Name = "chat";

  std::int64_t BannedUntil = 0;                     // asked for by his own client, because he wrote too much
  std::int64_t BannedByReportsUntil = 0;            // because others have reported him
  std::map<std::int64_t, std::int64_t> Reported;    // whom he has reported, and when
  std::map<std::int64_t, std::int64_t> ReportedBy;  // who has reported him, and when

  Bytes Save() const override;
  void Load(std::span<const std::uint8_t> bytes) override;
};

}  // namespace talvora
