#include "client/ui/community/chat/UIInGameNotice.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

void UIInGameNotice::OnShown() {
  Listen(GameDataManager::Instance().InGameNotices.OnChange, &UIInGameNotice::ShowMessage);
  // The server sends the notices in the player's language, so fetch them again when it changes.
  Listen(TextManager::Instance().OnRequestSetNation, [] { GameDataManager::Instance().RefreshSoon(); });
  onUpdate();  // the notice from the last map may have ended
  ShowMessage();
}

// Updates the schedule here, so that no notice starts while the game is still loading. Hides the banner while a window
// is open, because the banner would stick out beside it on wide screens. In a short pause between two windows, the
// banner stays hidden, or it would only flash.
void UIInGameNotice::onUpdate() {
  constexpr float ShortPause = 1.5f;
  secondsWithoutWindow_ = UIManager::Instance().IsAnythingOpen() ? 0 : secondsWithoutWindow_ + world().time().delta;
  const bool isHidden = secondsWithoutWindow_ < ShortPause;
  NoticeSchedule& notices = GameDataManager::Instance().InGameNotices;
  isHidden ? notices.Postpone() : notices.Update();
  ImageBack->setActive(!isHidden && !notices.Showing().empty());
}

void UIInGameNotice::ShowMessage() { TextNotice->setText(GameDataManager::Instance().InGameNotices.Showing()); }

}  // namespace talvora
