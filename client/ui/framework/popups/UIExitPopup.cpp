#include "client/ui/framework/popups/UIExitPopup.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/app/App.hpp"
#include "engine/input/Input.hpp"

namespace talvora {

void UIExitPopup::Show() {
  UIShow show = UIShow::AsPopup();
  show.onComplete = [] {
    if (auto* shown = UIManager::Instance().FindUI<UIExitPopup>()) shown->isAnimationCompleted_ = true;
  };
  UIExitPopup* popup = UIManager::Instance().ActivateUI<UIExitPopup>(show);
  if (popup) popup->isAnimationCompleted_ = false;
}

void UIExitPopup::Hide() { UIManager::Instance().DeactivateUI<UIExitPopup>({.anim = UIAnimationType::PopScale2}); }

void UIExitPopup::onEnabled() {
  if (TextMessage) TextMessage->setText(TextManager::Instance().GetText("EXIT_MESSAGE"));
}

void UIExitPopup::OnClickConfirm() {
  if (Input::current().touchCount() <= 1) App::current().quit();
}

void UIExitPopup::OnClickCancel() {
  if (Input::current().touchCount() <= 1) Hide();
}

void UIExitPopup::Describe(TypeInfo<UIExitPopup>& type) {
  type.field("TextMessage", &UIExitPopup::TextMessage)
      .field("ButtonConfirm", &UIExitPopup::ButtonConfirm)
      .field("ButtonCancel", &UIExitPopup::ButtonCancel)
      .operation("OnClickConfirm", &UIExitPopup::OnClickConfirm)
      .operation("OnClickCancel", &UIExitPopup::OnClickCancel)
      .operation("OnClickDim", &UIExitPopup::OnClickDim);
}

}  // namespace talvora
