#pragma once

#include <cstdint>
#include <string>

#include "client/masterdata/tables/PlayerTables.hpp"

namespace talvora {

// When the player's own client asks for his ban: the same text again and again, or too many lines in one of two spans
// of time.
class SpamRules {
 public:
  // How many of the three rules this line trips. `now` is in Unix seconds.
  int Count(const std::string& text, std::int64_t now, const PlayerTables::PlayerSetting& settings);
  void OnBanned();

 private:
  // The line that begins it doesn't count.
  struct Window {
    std::int64_t Start = 0;
    std::int32_t Lines = 0;
    bool Trips(std::int64_t now, std::int32_t seconds, std::int32_t mostLines);
  };

  std::string lastText_;
  std::int32_t repeats_ = 0;
  Window first_, second_;
};

}  // namespace talvora
