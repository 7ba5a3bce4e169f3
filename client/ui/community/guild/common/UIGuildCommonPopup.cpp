#include "client/ui/community/guild/common/UIGuildCommonPopup.hpp"

#include "client/ui/community/guild/common/GuildViews.hpp"

namespace talvora {

void UIGuildCommonPopup::Init(Action<> onClickConfirm, std::string_view messageHighlighted, std::string_view message,
                              bool enableCancelButton) {
  onConfirm_ = std::move(onClickConfirm);
  MessageHighlighted->object().setActive(!messageHighlighted.empty());
  ShowPlayerText(*MessageHighlighted, messageHighlighted);
  Message->setText(message);
  ButtonCancel->setActive(enableCancelButton);
}

// The back key cancels a question, but confirms a plain message, so that its callback runs.
void UIGuildCommonPopup::OnClickBack() { ButtonCancel->isActiveSelf() ? OnClickCancel() : OnClickConfirm(); }

}  // namespace talvora
