#include "client/ui/home/hud/UIMainChatLine.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"

namespace talvora {

void UIMainChatLine::onUpdate() {
  constexpr std::uint64_t Seconds = 4;
  constexpr double Widest = 64;  // a Latin letter counts as 1, a Korean one as 1.85

  // The banner with the server's notices covers this line. Messages that arrive during a notice are shown after it.
  const bool isCovered = UIManager::Instance().IsUiActive("UIInGameNotice") &&
                         !GameDataManager::Instance().InGameNotices.GetShownNotice().empty();
  if (isCovered) return TextMessage->setText("");

  if (!chat_) chat_ = UIManager::Instance().FindUI("UIChat");
  const auto* chat = chat_ ? chat_->get<IChatScreen>() : nullptr;
  if (!chat) return;
  if (const auto& message = chat->GetLastMessage(); message != message_) {
    showingTime_ = Timer::GetUnixTime();
    message_ = message;
    if (message_)
      TextMessage->setText(UIExtension::EscapeTags(ExpandMethods::GetShortString(*message_, Widest, "...")));
  } else if (Timer::GetUnixTime() - showingTime_ >= Seconds) {
    TextMessage->setText("");
  }
}

}  // namespace talvora
