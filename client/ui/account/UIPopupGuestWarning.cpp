#include "client/ui/account/UIPopupGuestWarning.hpp"

#include <string>
#include <utility>

#include "client/foundation/time/Timer.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {

void UIPopupGuestWarning::Init(std::function<void()> onClose, std::function<void()> onLinkAccount) {
  isClosing_ = false;
  onClose_ = std::move(onClose);
  onLinkAccount_ = std::move(onLinkAccount);
}

void UIPopupGuestWarning::OnClickOk() {
  if (!isClosing_) Close(onLinkAccount_);
}

void UIPopupGuestWarning::OnClickCancel() {
  if (isClosing_) return;
  App::current().preferences().setText(KeyGuestMappingLastTime, std::to_string(Timer::GetUnixTime()));
  Close(onClose_);
}

void UIPopupGuestWarning::Close(const std::function<void()>& whenClosed) {
  isClosing_ = true;
  UIManager::Instance().DeactivateUI<UIPopupGuestWarning>(
      {.anim = UIAnimationType::PopScale2, .onComplete = [whenClosed] {
         if (whenClosed) whenClosed();
       }});
}

void UIPopupGuestWarning::Describe(TypeInfo<UIPopupGuestWarning>& type) {
  type.field("ButtonOk", &UIPopupGuestWarning::ButtonOk)
      .field("ButtonCancel", &UIPopupGuestWarning::ButtonCancel)
      .operation("OnClickOk", &UIPopupGuestWarning::OnClickOk)
      .operation("OnClickCancel", &UIPopupGuestWarning::OnClickCancel)
      .operation("OnClickDim", &UIPopupGuestWarning::OnClickDim);
}

}  // namespace talvora
