#include "client/ui/framework/popups/UIPopupMessage.hpp"

#include <utility>

#include "client/ui/framework/core/UIManager.hpp"
#include "engine/input/Input.hpp"

namespace talvora {

void UIPopupMessage::Init(std::string_view message, std::string_view textOk, std::string_view textCancel,
                          std::function<void(bool)> onClose) {
  onDisabled();  // whoever asked before gets his answer
  TextMessage->setText(message);
  TextOk->setText(textOk);
  TextCancel->setText(textCancel);
  onClose_ = onClose ? std::move(onClose) : [](bool) {};
}

void UIPopupMessage::Close(bool ok) {
  if (Input::current().touchCount() > 1 || !onClose_) return;
  const auto answer = std::exchange(onClose_, nullptr);
  UIManager::Instance().DeactivateUI<UIPopupMessage>({.anim = UIAnimationType::PopScale2});
  answer(ok);
}

void UIPopupMessage::onDisabled() {
  if (const auto answer = std::exchange(onClose_, nullptr)) answer(false);
}

void UIPopupMessage::Describe(TypeInfo<UIPopupMessage>& type) {
  type.field("TextMessage", &UIPopupMessage::TextMessage)
      .field("TextOk", &UIPopupMessage::TextOk)
      .field("TextCancel", &UIPopupMessage::TextCancel)
      .field("ButtonOk", &UIPopupMessage::ButtonOk)
      .field("ButtonCancel", &UIPopupMessage::ButtonCancel)
      .operation("OnClickOk", &UIPopupMessage::OnClickOk)
      .operation("OnClickCancel", &UIPopupMessage::OnClickCancel)
      .operation("OnClickDim", &UIPopupMessage::OnClickDim);
}

}  // namespace talvora
