#include "client/ui/account/UISelectPlatform.hpp"

namespace talvora {

void UISelectPlatform::onCreated() {
  const bool korea = KIVOControlManager::Instance().GetCountryCode() == "KR";
  if (ButtonVendro) ButtonVendro->object().setActive(korea);
}

void UISelectPlatform::Show(OnSelect onSelect) {
  onSelect_ = std::move(onSelect);
  object().setActive(true);
}

void UISelectPlatform::Select(KIVOOAuthProviderType provider) {
  const OnSelect select = onSelect_;
  if (select) select(provider);
}

void UISelectPlatform::Describe(TypeInfo<UISelectPlatform>& type) {
  type.field("ButtonGuest", &UISelectPlatform::ButtonGuest)
      .field("ButtonGoogle", &UISelectPlatform::ButtonGoogle)
      .field("ButtonFacebook", &UISelectPlatform::ButtonFacebook)
      .field("ButtonVendro", &UISelectPlatform::ButtonVendro)
      .operation("OnClickGuest", &UISelectPlatform::OnClickGuest)
      .operation("OnClickGoogle", &UISelectPlatform::OnClickGoogle)
      .operation("OnClickFacebook", &UISelectPlatform::OnClickFacebook)
      .operation("OnClickVendro", &UISelectPlatform::OnClickVendro);
}

}  // namespace talvora
