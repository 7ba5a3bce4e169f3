/*
 * Fills one row of the chat list and sets colour, text and the name's visibility according to who
 * wrote the line.
 */
#include "client/ui/community/chat/UIChatText.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "engine/ui/Layout.hpp"

namespace talvora {

void UIChatText::Init(std::shared_ptr<const ChatLine> line, Action<const ChatLine&> clickCallback) {
  constexpr Colour Tip{1, 0.9f, 0.34f}, Notice{0.98f, 0.24f, 0.34f}, Own{1, 0.6f, 0.027f}, Other{0.98f, 0.92f, 0.84f};
  line_ = std::move(line);
  clickCallback_ = std::move(clickCallback);

  const bool isOwn = line_->UserId == Self().MemberId;
  // Shown doesn't escape tags, so this must happen here, or players could format their lines.
  const std::string sender = UIExtension::EscapeTags(line_->Sender), message = UIExtension::EscapeTags(line_->Shown());
  senderText->object().setActive(line_->IsFromPlayer() && !isOwn);
  if (!line_->IsFromPlayer()) {
    chatText->setText(message);
    chatText->setColour(line_->Kind() == ChatType::TIP ? Tip : Notice);
    return;
  }
  senderText->setText(sender);
  senderText->setColour(Other);
  // Prevent the layout from shrinking the name when the line is long.
  senderText->object().get<LayoutElement>()->setMinWidth(senderText->preferredSize().x);
  // The player's own name is part of the text, as in "Ann: hi". For others the text is just ":
  // hi", because the name stands in senderText, which can be clicked.
  chatText->setText((isOwn ? sender : "") + ": " + message);
  chatText->setColour(isOwn ? Own : Other);
}

}  // namespace talvora
