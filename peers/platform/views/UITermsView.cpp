#include "peers/platform/views/UITermsView.hpp"

#include <utility>

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

void UITermsView::Show(bool showAdPush, LocalPlatform::OnTermsClosed onClose) {
  auto* view =
      UIManager::Instance().ActivateUI<UITermsView>({.dim = UIDimType::Full, .anim = UIAnimationType::PopScale2});
  if (!view) return onClose({});
  view->onDisabled();  // whoever asked before gets his answer
  view->onClose_ = std::move(onClose);
  if (!view->ToggleAdPush) return;
  view->ToggleAdPush->object().setActive(showAdPush);
  view->ToggleAdPush->setOn(false);
}

void UITermsView::OnClickAgree() {
  const auto close = std::exchange(onClose_, nullptr);
  if (!close) return;
  UIManager::Instance().DeactivateUI<UITermsView>({.anim = UIAnimationType::PopScale2});
  close({.agreed = true, .allowsAdPush = ToggleAdPush && ToggleAdPush->isOn()});
}

void UITermsView::onDisabled() {
  if (const auto close = std::exchange(onClose_, nullptr)) close({});
}

void UITermsView::Describe(TypeInfo<UITermsView>& type) {
  type.field("ToggleAdPush", &UITermsView::ToggleAdPush)
      .field("ButtonAgree", &UITermsView::ButtonAgree)
      .operation("OnClickAgree", &UITermsView::OnClickAgree);
}

}  // namespace talvora
