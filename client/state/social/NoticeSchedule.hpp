#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/masterdata/tables/CommunityTables.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Which of the server's notices the banner shows: each that is in force for five seconds, and again after its interval.
class NoticeSchedule {
 public:
  const std::string& Showing() const { return showing_; }  // empty for none
  Signal<> OnChange;

  // Those that were known before keep their turn.
  void SetNotices(const RecordList<CommunityTables::InGameNotice>& notices);
  // Once a frame. A notice that is due while another one shows misses that turn.
  void Update();
  // Call instead of Update while the banner is hidden. The interrupted notice is then shown again, for its full time.
  void Postpone();

 private:
  struct Turn {
    Record<CommunityTables::InGameNotice> Notice;
    std::uint64_t After;  // Unix seconds
  };

  std::vector<Turn> turns_;
  std::string showing_;
  std::uint64_t showingUntil_ = 0;
};

}  // namespace talvora
