#include "peers/platform/views/UIPermissionView.hpp"

#include <utility>

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

void UIPermissionView::Show(LocalPhone::OnChoice onChoice) {
  auto* view = UIManager::Instance().ActivateUI<UIPermissionView>({.dim = UIDimType::Full});
  if (!view) return onChoice(LocalPhone::Permission::Refused);
  view->onDisabled();  // whoever asked before gets his answer
  view->onChoice_ = std::move(onChoice);
}

void UIPermissionView::Choose(LocalPhone::Permission choice) {
  const auto choose = std::exchange(onChoice_, nullptr);
  UIManager::Instance().DeactivateUI<UIPermissionView>();
  if (choose) choose(choice);
}

void UIPermissionView::onDisabled() {
  if (const auto choose = std::exchange(onChoice_, nullptr)) choose(LocalPhone::Permission::Refused);
}

void UIPermissionView::Describe(TypeInfo<UIPermissionView>& type) {
  type.field("ButtonAllow", &UIPermissionView::ButtonAllow)
      .field("ButtonRefuse", &UIPermissionView::ButtonRefuse)
      .field("ButtonNever", &UIPermissionView::ButtonNever)
      .operation("OnClickAllow", &UIPermissionView::OnClickAllow)
      .operation("OnClickRefuse", &UIPermissionView::OnClickRefuse)
      .operation("OnClickNever", &UIPermissionView::OnClickNever);
}

}  // namespace talvora
