#include "client/ui/community/chat/UIInGameNotice.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/state/GameDataManager.hpp"

namespace talvora {

void UIInGameNotice::OnShown() {
  Listen(GameDataManager::Instance().InGameNotices.OnChange, &UIInGameNotice::ShowMessage);
  // In the player's language, of which the server has just been told.
  Listen(TextManager::Instance().OnRequestSetNation, [] { GameDataManager::Instance().RequestInGameNoticeList(); });
  onUpdate();  // what it showed on the last map may be over
  ShowMessage();
}

// The banner turns the schedule, so that no notice has its turn while the game is still loading.
void UIInGameNotice::onUpdate() { GameDataManager::Instance().InGameNotices.Update(); }

void UIInGameNotice::ShowMessage() {
  const std::string& message = GameDataManager::Instance().InGameNotices.Showing();
  ImageBack->setActive(!message.empty());
  TextNotice->setText(message);
}

}  // namespace talvora
