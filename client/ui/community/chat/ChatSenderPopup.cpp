/*
 * Fills the popup for one chat sender and keeps its buttons in step with the friend and report
 * state. Show stores a copy of the line, hands the sender's id to the buttons and calls Refresh,
 * which runs again when ButtonAddFriend completes or a report is confirmed.
 */
#include "client/ui/community/chat/ChatSenderPopup.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/community/chat/ChatSession.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void ChatSenderPopup::Show(const ChatLine& line, Action<> onVisit) {
  line_ = line;
  object().setActive(true);
  TextName->setText(UIExtension::EscapeTags(line.Sender));
  ButtonHome->SetUserId(line.UserId);
  ButtonHome->OnComplete = std::move(onVisit);
  ButtonAddFriend->SetUserId(line.UserId);
  ButtonAddFriend->FriendName = line.Sender;
  ButtonAddFriend->OnComplete = {this, &ChatSenderPopup::Refresh};
  Refresh();
}

void ChatSenderPopup::Refresh() {
  const bool isFriend = Friends().IsFriend(line_.UserId);
  ButtonAddFriend->object().setActive(!isFriend);
  ButtonFriendPoint->object().setActive(isFriend);
  ButtonFriendPoint->SetUserId(line_.UserId);
  ReportDim->setActive(ChatSession::Instance().IsReported(line_.UserId));
}

void ChatSenderPopup::OnClickBanReport() {
  constexpr std::int32_t Hour = 3600;
  // ChatBanResetTime is in seconds, and the question shows hours: 86400 gives 24.
  const auto rules = PlayerRows().PlayerSettings();
  const std::string question = formatText(TextOf("CHAT_BAN_POPUP"), UIExtension::EscapeTags(line_.Sender),
                                          rules->ChatBanReportCount, rules->ChatBanResetTime / Hour);
  // The lambda holds its own copy of the line, so the report goes to the sender named in the
  // question even if Show has replaced line_ by then.
  Popups::ShowCommonPopup(Popups::ButtonType::ConfirmCancel, question, Popups::IfConfirmed(this, [this, line = line_] {
                            ChatSession::Instance().ReportSender(line);
                            Refresh();
                          }));
}

}  // namespace talvora
