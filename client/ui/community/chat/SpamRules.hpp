#pragma once

#include <cstdint>
#include <string>

#include "client/masterdata/tables/PlayerTables.hpp"

namespace talvora {

// Detects when the player spams the chat: by repeating a line, or by sending too many lines within either of two
// periods. The client then requests a ban for the player.
class SpamRules {
 public:
  // Returns how many rules this line breaks, from 0 to 3. `now` is in Unix seconds.
  int Count(const std::string& text, std::int64_t now, const PlayerTables::PlayerSetting& settings);
  void OnBanned();

 private:
  // Counts the lines that the player sends during a period. The first line starts the period and isn't counted.
  struct Window {
    std::int64_t Start = 0;
    std::int32_t Lines = 0;
    bool AddLineAndCheckLimit(std::int64_t now, std::int32_t seconds, std::int32_t maxLines);
  };

  std::string lastText_;
  std::int32_t repeats_ = 0;
  Window first_, second_;
};

}  // namespace talvora
