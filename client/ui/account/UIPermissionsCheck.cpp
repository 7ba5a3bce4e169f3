#include "client/ui/account/UIPermissionsCheck.hpp"

#include <utility>

namespace talvora {

void UIPermissionsCheck::Show(Action<> onComplete) {
  answer_.OweTo(std::move(onComplete));
  object().setActive(true);
}

}  // namespace talvora
