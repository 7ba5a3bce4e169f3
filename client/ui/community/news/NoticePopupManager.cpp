/*
 * Downloads the list of notices, merges it into notices_ and shows the due ones as popups.
 * Requestnotice() passes the response to ReadList(), which converts each JSON object with
 * ReadNotice(). ActiveNoticePopup() walks the stored list and asks IsDue() right before each
 * popup, so a notice that ends while an earlier one is open is skipped.
 */
#include "client/ui/community/news/NoticePopupManager.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/ColumnText.hpp"
#include "client/ui/community/news/UINoticePopup.hpp"
#include "engine/app/App.hpp"
#include "engine/json/Json.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

// Members that are missing or have the wrong type keep their default.
template <class Json>
NoticePopupManager::Notice ReadNotice(const Json& item) {
  const auto read = [&]<class Value>(const char* name, Value& value) {
    const auto member = item.find(name);
    if (member == item.end()) return;
    // The type of the default value selects the check. The unsigned times reject negative numbers,
    // so an event_end of -5 stays 0 and the notice is never due. The enum event_view ends up in
    // the last case and is read as an integer.
    const bool fits = std::is_same_v<Value, std::string> ? member->is_string()
                      : std::is_same_v<Value, bool>      ? member->is_boolean()
                      : std::is_unsigned_v<Value>        ? member->is_number_unsigned()
                                                         : member->is_number_integer();
    if (fits) value = member->template get<Value>();
  };
  NoticePopupManager::Notice notice;
  read("key", notice.key);
  read("link_addr", notice.link_addr);
  read("img_addr", notice.img_addr);
  read("new_popup", notice.new_popup);
  read("param", notice.param);
  read("event_view", notice.event_view);
  read("event_start", notice.event_start);
  read("event_end", notice.event_end);
  return notice;
}

}  // namespace

bool NoticePopupManager::Notice::IsDue() const {
  if (event_view == EventView::UNEXPOSED || event_end <= Timer::GetUnixTime()) return false;
  const auto hiddenAt = App::current().preferences().getInteger(PreferenceKey());
  // Calendar days are compared, not spans of 24 hours: a notice hidden at 23:59 UTC is due again
  // one minute later.
  return !hiddenAt || *hiddenAt / TimeSpan::Day != Timer::Now() / TimeSpan::Day;  // both are UTC days
}

Future<bool> NoticePopupManager::Requestnotice(const std::string& url) {
  if (WebAddressOrEmpty(url).empty()) return Future<bool>::of(false);
  const Future<bool> hasList;
  HttpRequest request;
  request.url = url;
  request.timeout = std::chrono::seconds(5);  // short, because the game waits for the answer before it opens a map
  request.onDone = [this, resolve = hasList.resolver()](const HttpResponse& response) {
    resolve(response.successful() && ReadList(response.body));
  };
  download_ = App::current().http().send(std::move(request));
  return hasList;
}

bool NoticePopupManager::ReadList(const std::string& body) {
  const auto list = parseJson(body).value_or(nullptr);
  if (!list.is_object() || !list.contains("items") || !list["items"].is_array()) return false;
  for (const auto& item : list["items"]) {
    if (!item.is_object()) continue;
    const Notice notice = ReadNotice(item);
    // Entries without a usable key have key 0, so the later one replaces the earlier one.
    if (const auto known = std::ranges::find(notices_, notice.key, &Notice::key); known != notices_.end())
      *known = notice;
    else
      notices_.push_back(notice);
  }
  return true;
}

Routine NoticePopupManager::ActiveNoticePopup() {
  ShownNoticePopup = true;
  // Use an index, because ReadList() may add to notices_ and move its elements while this routine
  // waits for a popup to close.
  for (std::size_t index = 0; index < notices_.size(); ++index) {
    if (!notices_[index].IsDue()) continue;
    UINoticePopup::Open().Init(notices_[index]);
    while (UINoticePopup::Shown()) co_await nextFrame();
  }
}

}  // namespace talvora
