/*
 * Opens the terms of use and answers the caller's callback with the player's consent.
 */
#include "peers/platform/views/UITermsView.hpp"

#include <utility>

namespace talvora {

void UITermsView::Show(bool showAdPush, LocalPlatform::OnTermsClosed onClose) {
  UITermsView& view = Open();
  view.answer_.SetCallback({NoOwner, std::move(onClose)});
  view.ToggleAdPush->object().setActive(showAdPush);
  // Consent to advertising must be given actively, so a hidden switch also answers no.
  view.ToggleAdPush->setOn(false);
}

void UITermsView::OnClickAgree() { CloseAndAnswer(answer_, {.agreed = true, .allowsAdPush = ToggleAdPush->isOn()}); }

}  // namespace talvora
