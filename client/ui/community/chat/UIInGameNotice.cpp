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

// Hides the banner while a window is open, because it would stick out beside the window on wide screens. Keeps it
// hidden for a moment afterwards, or it would flash if another window opened.
void UIInGameNotice::onUpdate() {
  constexpr float ShortPause = 1.5f;
  secondsWithoutWindow_ = UIManager::Instance().IsAnythingOpen() ? 0 : secondsWithoutWindow_ + world().time().delta;
  const bool isHidden = secondsWithoutWindow_ < ShortPause;
  NoticeSchedule& notices = GameDataManager::Instance().InGameNotices;
  isHidden ? notices.Postpone() : notices.Update();
  ImageBack->setActive(!isHidden && !notices.GetShownNotice().empty());
}

void UIInGameNotice::ShowMessage() { TextNotice->setText(GameDataManager::Instance().InGameNotices.GetShownNotice()); }

}  // namespace talvora
