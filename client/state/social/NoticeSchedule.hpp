#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/masterdata/tables/CommunityTables.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Chooses which server notice the banner shows. Each active notice is shown for five seconds, and again after its
// interval.
class NoticeSchedule {
 public:
  const std::string& GetShownNotice() const { return showing_; }  // empty if none
  Signal<> OnChange;

  // Notices that are already in the schedule keep the time of their next turn.
  void SetNotices(const RowList<CommunityTables::InGameNotice>& notices);
  // Call every frame. A notice that is due while another one is shown has to wait for its next interval.
  void Update();
  // Call instead of Update while the banner is hidden. The interrupted notice is then shown again, for its full time.
  void Postpone();

 private:
  struct Turn {
    RowPtr<CommunityTables::InGameNotice> Notice;
    std::uint64_t After;  // Unix seconds
  };

  std::vector<Turn> turns_;
  std::string showing_;
  std::uint64_t showingUntil_ = 0;
};

}  // namespace talvora
