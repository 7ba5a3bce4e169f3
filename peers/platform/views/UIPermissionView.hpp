#pragma once

#include "engine/ui/widgets/Button.hpp"
#include "peers/platform/LocalPhone.hpp"

namespace talvora {

// The phone's own question whether the game may have its permission.
class UIPermissionView : public Component {
 public:
  Ref<Button> ButtonAllow, ButtonRefuse, ButtonNever;

  static void Show(LocalPhone::OnChoice onChoice);
  void OnClickAllow() { Choose(LocalPhone::Permission::Granted); }
  void OnClickRefuse() { Choose(LocalPhone::Permission::Refused); }
  void OnClickNever() { Choose(LocalPhone::Permission::RefusedForGood); }

  void onDisabled() override;
  static void Describe(TypeInfo<UIPermissionView>& type);

 private:
  void Choose(LocalPhone::Permission choice);
  LocalPhone::OnChoice onChoice_;
};

}  // namespace talvora
