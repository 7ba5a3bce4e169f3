/*
 * Opens the permission prompt and stores the caller's callback in its answer.
 */
#include "peers/platform/views/UIPermissionView.hpp"

#include <utility>

namespace talvora {

void UIPermissionView::Show(LocalPhone::OnChoice onChoice) {
  Open({.dim = UIDimType::Full}).choice_.SetCallback({NoOwner, std::move(onChoice)});
}

}  // namespace talvora
