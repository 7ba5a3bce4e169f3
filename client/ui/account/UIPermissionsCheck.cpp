#include "client/ui/account/UIPermissionsCheck.hpp"

#include <utility>

namespace talvora {

void UIPermissionsCheck::Show(std::function<void()> onComplete) {
  onComplete_ = std::move(onComplete);
  object().setActive(true);
}

void UIPermissionsCheck::OnClickOK() {
  object().setActive(false);
  if (const auto complete = std::exchange(onComplete_, nullptr)) complete();
}

void UIPermissionsCheck::Describe(TypeInfo<UIPermissionsCheck>& type) {
  type.field("ButtonOK", &UIPermissionsCheck::ButtonOK).operation("OnClickOK", &UIPermissionsCheck::OnClickOK);
}

}  // namespace talvora
