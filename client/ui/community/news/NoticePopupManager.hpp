#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/foundation/Singleton.hpp"
#include "engine/flow/Future.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/platform/Http.hpp"

namespace talvora {

// Fetches the notices from the web service, and shows them one after another when the player enters the game.
class NoticePopupManager : public Singleton<NoticePopupManager> {
 public:
  enum class EventView : std::int32_t { EXPOSURE = 0, UNEXPOSED = 1, SEPARATE = 2 };

  // The members are named after the service's JSON keys.
  struct Notice {
    std::int32_t key = 0;
    std::string link_addr, img_addr;
    bool new_popup = false;  // opens the link in the browser instead of the web view
    bool param = false;      // adds the player's country and id to the link
    EventView event_view = EventView::EXPOSURE;
    std::uint64_t event_start = 0, event_end = 0;  // Unix seconds; event_start isn't used

    // Returns the key of the preference that stores when the player hid this notice for the rest of the day.
    std::string PreferenceKey() const { return "NoticePopup_" + std::to_string(key); }
    bool IsDue() const;
  };

  bool ShownNoticePopup = false;  // stays true when the game restarts, so that the notices aren't shown again

  // Downloads the notices. Returns false if the service doesn't send a valid list.
  Future<bool> Requestnotice(const std::string& url);
  // Adds the notices to the list, or replaces those with the same key. Returns false if `body` isn't a valid list.
  bool ReadList(const std::string& body);
  const std::vector<Notice>& Notices() const { return notices_; }

  Routine ActiveNoticePopup();

 private:
  std::vector<Notice> notices_;
  HttpCall download_;
};

}  // namespace talvora
