#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/foundation/Singleton.hpp"
#include "engine/flow/Future.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/platform/Http.hpp"

namespace talvora {

// Fetches the notices of the web service, and shows them one after the other when play starts.
class NoticePopupManager : public Singleton<NoticePopupManager> {
 public:
  enum class EventView : std::int32_t { EXPOSURE = 0, UNEXPOSED = 1, SEPARATE = 2 };

  // Its members are named as the service sends them.
  struct Notice {
    std::int32_t key = 0;
    std::string link_addr, img_addr;
    bool new_popup = false;  // the link opens in the browser
    bool param = false;      // a link into the web view gets the player's country and number
    EventView event_view = EventView::EXPOSURE;
    std::uint64_t event_start = 0, event_end = 0;  // Unix seconds; only the end counts

    // Of the preferences: when the player has asked not to see it again that day.
    std::string HiddenKey() const { return "NoticePopup_" + std::to_string(key); }
    bool IsDue() const;
  };

  bool ShownNoticePopup = false;  // in this run

  // Tells whether a list has come.
  Future<bool> Requestnotice(const std::string& url);
  // Adds to the notices, or replaces those of the same key in their places. False for a text that is no list.
  bool ReadList(const std::string& body);
  const std::vector<Notice>& Notices() const { return notices_; }

  Routine ActiveNoticePopup();

 private:
  std::vector<Notice> notices_;
  HttpCall download_;
};

}  // namespace talvora
