#pragma once

#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Toggle.hpp"
#include "peers/platform/LocalPlatform.hpp"

namespace talvora {

// The platform's terms of use, with the consent to advertising if it is asked for.
class UITermsView : public Component {
 public:
  Ref<Toggle> ToggleAdPush;
  Ref<Button> ButtonAgree;

  static void Show(bool showAdPush, LocalPlatform::OnTermsClosed onClose);
  void OnClickAgree();

  void onDisabled() override;
  static void Describe(TypeInfo<UITermsView>& type);

 private:
  LocalPlatform::OnTermsClosed onClose_;
};

}  // namespace talvora
