/*
 * Closes the popup before telling the caller that the guest has accepted.
 */
#include "client/ui/account/UIPopupGuestLogin.hpp"

#include <utility>

namespace talvora {

void UIPopupGuestLogin::OnClickOk() {
  // Take the callback out first, because OnClickCancel clears the member.
  const auto accepted = std::exchange(onClickOk_, nullptr);
  OnClickCancel();
  accepted();
}

void UIPopupGuestLogin::OnClickCancel() {
  onClickOk_ = nullptr;
  Close();
}

}  // namespace talvora
