#pragma once

#include <cstdint>
#include <string>

#include "client/masterdata/tables/PlayerTables.hpp"

namespace talvora {

// Decides when the client requests a chat ban for its own player: after repeating a text, or after sending too many
// lines within either of two periods.
class SpamRules {
 public:
  // Returns how many of the three rules this line breaks. `now` is in Unix seconds.
  int Count(const std::string& text, std::int64_t now, const PlayerTables::PlayerSetting& settings);
  void OnBanned();

 private:
  // Counts the lines of a period, except for the line that starts it.
  struct Window {
    std::int64_t Start = 0;
    std::int32_t Lines = 0;
    bool IsExceeded(std::int64_t now, std::int32_t seconds, std::int32_t maxLines);
  };

  std::string lastText_;
  std::int32_t repeats_ = 0;
  Window first_, second_;
};

}  // namespace talvora
