/*
 * Declares the phone's permission prompt, in which each button closes the view and answers the
 * callback stored by Show with a different permission.
 */
#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "peers/platform/LocalPhone.hpp"

namespace talvora {

// The phone's permission prompt.
class UIPermissionView : public Screen<UIPermissionView, Layer::Debug> {
 public:
  Ref<Button> ButtonAllow, ButtonRefuse, ButtonNever;

  static void Show(LocalPhone::OnChoice onChoice);
  void OnClickAllow() { CloseAndAnswer(choice_, LocalPhone::Permission::Granted); }
  void OnClickRefuse() { CloseAndAnswer(choice_, LocalPhone::Permission::Refused); }
  void OnClickNever() { CloseAndAnswer(choice_, LocalPhone::Permission::RefusedForGood); }

 private:
  // Starts with the plain refusal, not with RefusedForGood, which takes a click on ButtonNever.
  Answer<LocalPhone::Permission> choice_{*this, LocalPhone::Permission::Refused};

  DESCRIBE(FIELDS(ButtonAllow, ButtonRefuse, ButtonNever), OPERATIONS(OnClickAllow, OnClickRefuse, OnClickNever))
};

}  // namespace talvora
