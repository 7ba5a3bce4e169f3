/*
 * Keeps the caller's callback for the sign-in buttons, and offers Vendro only if the country code
 * is "KR" when the screen is created.
 */
#include "client/ui/account/UISelectPlatform.hpp"

namespace talvora {

void UISelectPlatform::onCreated() {
  const bool korea = KIVOControlManager::Instance().GetCountryCode() == "KR";
  ButtonVendro->object().setActive(korea);
}

void UISelectPlatform::Show(OnSelect onSelect) {
  onSelect_ = std::move(onSelect);
  object().setActive(true);
}

}  // namespace talvora
