#include "client/ui/account/UIPopupGuestLogin.hpp"

#include <utility>

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

void UIPopupGuestLogin::OnClickOk() {
  const auto accepted = std::exchange(onClickOk_, nullptr);
  OnClickCancel();
  if (accepted) accepted();
}

void UIPopupGuestLogin::OnClickCancel() {
  onClickOk_ = nullptr;
  UIManager::Instance().DeactivateUI<UIPopupGuestLogin>({.anim = UIAnimationType::PopScale2});
}

void UIPopupGuestLogin::Describe(TypeInfo<UIPopupGuestLogin>& type) {
  type.field("ButtonOk", &UIPopupGuestLogin::ButtonOk)
      .field("ButtonCancel", &UIPopupGuestLogin::ButtonCancel)
      .operation("OnClickOk", &UIPopupGuestLogin::OnClickOk)
      .operation("OnClickCancel", &UIPopupGuestLogin::OnClickCancel)
      .operation("OnClickDim", &UIPopupGuestLogin::OnClickDim);
}

}  // namespace talvora
