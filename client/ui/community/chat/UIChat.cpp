/*
 * Draws the open tab of the ChatSession and passes the player's input to it. Changes in the
 * session only set hasChanged_, and onLateUpdate then redraws the tab and the list. ShowInput runs
 * in every late update regardless, because a ban counts down without any signal. The window works
 * on lines_, its own copy of the session's list, so row indexes stay valid until the next redraw.
 */
#include "client/ui/community/chat/UIChat.hpp"

#include <algorithm>

#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/community/chat/UIChatText.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "engine/base/Format.hpp"
#include "engine/base/ParseNumber.hpp"

namespace talvora {

void UIChat::OnShown() {
  ChatSession& chat = ChatSession::Instance();
  Listen(chat.OnChange, [this] { hasChanged_ = true; });
  Listen(chat.OnJoined, &UIChat::OnClickPopupClose);
  Listen(chat.OnLost, &UIChat::OnConnectionLost);
  Listen(Tabs->Chosen, [&chat](int tab) { chat.SetTab(ChatTab{tab}); });
  InputMessage->fits = ChatLine::IsShortEnough;
  // Send only on `submitted`: `editEnded` also fires when the player taps elsewhere or presses the back key.
  Listen(InputMessage->submitted, &UIChat::EndEditChatMessage);
  Listen(InputChannel->editEnded, &UIChat::EndEditChagneChannel);
  Listen(InputChannel->submitted, &UIChat::OnClickEnterChannel);
  Scroll->setVertical(false);  // until the window has opened
  // Lines may have arrived while the window was closed, so the list is drawn even if no signal
  // comes.
  hasChanged_ = true;
  chat.Open();
}

void UIChat::OnHidden() {
  if (world().isBeingDestroyed()) return;
  SenderPopup->Hide();
  OnClickPopupClose();
}

void UIChat::OnClose() {
  SenderPopup->Hide();
  Close({.anim = UIAnimationType::SlideUp});
}

void UIChat::OnConnectionLost(const std::string& reason) {
  // Only this error closes the chat; other reasons are ignored here. The check depends on the
  // exact wording of the socket's message.
  if (reason.find("Socket is already connected") == std::string::npos) return;
  Popups::ShowCommonPopup(Popups::ButtonType::Confirm, TextOf("CHAT_CONNECTION_LOST"),
                          {this, [this](Popups::ButtonResult) { OnClose(); }});
}

void UIChat::onLateUpdate() {
  ShowInput();
  // The flag is cleared before drawing, so a change raised while drawing is picked up in the next
  // frame.
  if (!std::exchange(hasChanged_, false)) return;
  ShowTab();
  UpdateAndScrollToEnd();
}

void UIChat::ShowTab() {
  const ChatSession& chat = ChatSession::Instance();
  const bool isGuild = chat.Tab() == ChatTab::GUILD;
  const std::string& channel = chat.Channel(ChatTab::GENERAL);
  Tabs->Select(static_cast<int>(chat.Tab()));
  ChannelDim->setActive(isGuild);
  TextChannel->setText(channel.empty() ? TextOf("CHAT_NO_CHANNEL")
                       : isGuild       ? ""
                                       : formatText(TextOf("CHAT_CHANNEL"), UIExtension::EscapeTags(channel)));
}

void UIChat::UpdateAndScrollToEnd() {
  const ChatSession& chat = ChatSession::Instance();
  const ChatSession::Lines before = std::exchange(lines_, chat.LinesOf(chat.Tab()));
  const UnevenList::Filler fill{this, &UIChat::FillRow};
  // Old lines are removed at the top, and new ones are added at the end. Keep the measured heights of the remaining
  // lines.
  const auto kept = lines_.empty() ? before.end() : std::ranges::find(before, lines_.front());
  // Lines are compared by pointer, and `before` keeps the old ones alive, so a new line can't
  // reuse an old address. If 2 of 100 lines were dropped, the new first line is found at index 2,
  // two heights go and 98 stay. After a change of tab nothing is found, and all heights are
  // measured again.
  heights_.erase(heights_.begin(), heights_.begin() + (kept - before.begin()));
  while (heights_.size() < lines_.size()) heights_.push_back(List->Measure(static_cast<int>(heights_.size()), fill));
  List->SetRows(heights_, fill);
  List->ScrollToEnd();
}

void UIChat::FillRow(int index, Object& view) {
  view.get<UIChatText>()->Init(lines_[static_cast<std::size_t>(index)], {this, &UIChat::SenderClickCallback});
}

// OnClose is passed as the visit action, so the chat closes when ButtonHome completes.
void UIChat::SenderClickCallback(const ChatLine& line) { SenderPopup->Show(line, {this, &UIChat::OnClose}); }

void UIChat::ShowInput() {
  const ChatSession& chat = ChatSession::Instance();
  const std::int64_t banSeconds = ChatSession::BanSecondsLeft();
  const bool lacksGuild = chat.Tab() == ChatTab::GUILD && !Self().HasJoinedGuild;
  // The field's placeholder says why the player can't write. In the tab of a missing guild, keep the text for the other
  // tab.
  if (std::exchange(lackedGuild_, lacksGuild) != lacksGuild) {
    // The field and keptText_ swap contents. Entering the tab with "hello" in the field keeps
    // "hello" and empties the field; leaving it puts "hello" back and empties keptText_.
    const std::string text = InputMessage->text();
    InputMessage->setText(std::exchange(keptText_, lacksGuild ? text : ""));
  }
  // Only a running ban wipes the text. While a ban is still being requested, the field is disabled
  // but keeps its text.
  if (banSeconds > 0) InputMessage->setText("");
  const bool canWrite = !chat.IsLocked() && !lacksGuild;
  if (!canWrite) InputMessage->endEdit();
  InputMessage->setInteractable(canWrite);
  TextPlaceholder->setText(banSeconds > 0
                               ? formatText(TextOf("CHAT_BAN_MESSAGE01"), Timer::GetTimeString(banSeconds, false))
                               : TextOf(lacksGuild ? "CHAT_NO_GUILD" : "CHAT_MSG"));
}

void UIChat::EndEditChatMessage(const std::string& text) {
  const ChatSession::Sending sending = ChatSession::Instance().Send(text);
  if (sending == ChatSession::Sending::BannedByReports) {
    const std::string left = Timer::GetTimeString(ChatSession::BanByReportsSecondsLeft(), false);
    Popups::ShowCommonPopup(Popups::ButtonType::Confirm, formatText(TextOf("CHAT_BAN_MESSAGE02"), left));
  }
  // A line that wasn't sent stays in the field, so that the player can try again.
  if (sending != ChatSession::Sending::Sent) return;
  InputMessage->setText("");
  InputMessage->beginEdit();  // so that the player can write the next line
  SenderPopup->Hide();
}

void UIChat::OnClickPopupClose() {
  InputChannel->setText("");
  newChannel_.clear();
  ChannelPopup->setActive(false);
}

void UIChat::EndEditChagneChannel(const std::string& text) {
  constexpr int LastChannel = 999;
  const auto number = parseNumber<int>(text);
  // Anything outside 1 to 999 becomes empty, which OnClickEnterChannel treats as invalid. It reads
  // newChannel_ and not the field, so this method must run first.
  newChannel_ = number && *number >= 1 && *number <= LastChannel ? std::to_string(*number) : "";
}

void UIChat::OnClickEnterChannel() {
  ChatSession& chat = ChatSession::Instance();
  if (newChannel_.empty()) return InputChannel->setText("");
  if (newChannel_ == chat.Channel(ChatTab::GENERAL)) return Popups::ShowAlertMessage(TextOf("CHAT_SUBSCRIBE_CHANNEL"));
  // The popup stays open until OnJoined closes it.
  chat.EnterChannel(newChannel_);
}

}  // namespace talvora
