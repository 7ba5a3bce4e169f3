/*
 * Shows one notice with its picture, remaining time, link and check box. Init() clears what the
 * previous notice left and starts LoadImage(), which adds the picture once it has arrived. Ticking
 * the box stores the time that Notice::IsDue() reads, and then closes the popup after a short
 * delay.
 */
#include "client/ui/community/news/UINoticePopup.hpp"

#include "client/foundation/assets/WebPicture.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Scheduler.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/ColumnText.hpp"
#include "client/ui/account/Urls.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/core/WebViews.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {

void UINoticePopup::Init(const NoticePopupManager::Notice& notice) {
  // A routine of the previous notice could otherwise put its picture into this one, or close the
  // popup.
  stopRoutines(*this);
  notice_ = notice;
  CheckMark->setActive(false);
  NoticeImage->object().setActive(false);
  onUpdate();
  if (!WebAddressOrEmpty(notice.img_addr).empty()) start(*this, LoadImage());
}

// If the popup closes first, this routine ends and cancels the download.
Routine UINoticePopup::LoadImage() {
  const auto download = WebPicture::Request(notice_.img_addr);
  while (download->running()) co_await nextFrame();
  const TexturePtr picture =
      download->response().successful() ? WebPicture::Decode(download->response().body) : nullptr;
  // Without a picture the image stays hidden, as Init() left it.
  if (!picture) co_return;
  NoticeImage->setSprite(Sprite(picture));
  NoticeImage->object().setActive(true);
}

void UINoticePopup::onUpdate() {
  const bool isOver = notice_.event_end <= Timer::GetUnixTime();
  RemainTimeText->setText(isOver ? TextOf("NOTICE_OVER") : Timer::GetRemainTimeString(notice_.event_end));
}

void UINoticePopup::OnClickLink() {
  const std::string link = WebAddressOrEmpty(notice_.link_addr);
  if (link.empty()) return;
  // The browser takes precedence: `param` counts only for links that open in the web view.
  if (notice_.new_popup) return IOutside::Required().OpenBrowser(link);
  Utils::ShowWebView(notice_.param ? link + Urls::PlayerQueryString() : link);
}

void UINoticePopup::OnClickCheck() {
  Preferences& preferences = App::current().preferences();
  const bool hides = !CheckMark->isActiveSelf();
  CheckMark->setActive(hides);
  // Unticking removes the stored time, so the notice is due again on the same day.
  if (hides)
    preferences.setInteger(notice_.PreferenceKey(), Timer::Now());
  else
    preferences.remove(notice_.PreferenceKey());
  preferences.save();
  if (hides) start(*this, CloseAfterDelay());
}

Routine UINoticePopup::CloseAfterDelay() {
  // Leave the popup open long enough for the player to see the tick.
  co_await forSeconds(0.3f);
  // Block input for a moment, because the player may be about to tap the close button and would hit what is behind it.
  Scheduler::CallWaitForSeconds(0.7f, {UIManager::Instance(), [blocked = UIManager::Instance().BlockInput()] {}});
  Close();
}

}  // namespace talvora
