/*
 * Stores the callback before the popup becomes visible, so that a tap on OK finds it.
 */
#include "client/ui/account/UIPermissionsCheck.hpp"

#include <utility>

namespace talvora {

void UIPermissionsCheck::Show(Action<> onComplete) {
  answer_.SetCallback(std::move(onComplete));
  object().setActive(true);
}

}  // namespace talvora
