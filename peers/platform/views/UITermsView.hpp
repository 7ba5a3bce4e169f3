#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Toggle.hpp"
#include "peers/platform/LocalPlatform.hpp"

namespace talvora {

// The platform's terms of use, with an optional switch for the consent to advertising.
class UITermsView : public Screen<UITermsView, Layer::Popup> {
 public:
  Ref<Toggle> ToggleAdPush;
  Ref<Button> ButtonAgree;

  static void Show(bool showAdPush, LocalPlatform::OnTermsClosed onClose);
  void OnClickAgree();

 private:
  Answer<LocalPlatform::Consent> answer_{*this, {}};

  DESCRIBE(FIELDS(ToggleAdPush, ButtonAgree), OPERATIONS(OnClickAgree))
};

}  // namespace talvora
