#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Reminds a guest that an account would keep his village safe.
class UIPopupGuestWarning : public Screen<UIPopupGuestWarning, Layer::Popup> {
 public:
  // When he put the reminder off last: Unix seconds as text.
  static constexpr const char* KeyGuestMappingLastTime = "GuestMappingLastTime";

  Ref<Button> ButtonOk, ButtonCancel;

  // One of them runs when the popup is gone: the second, which opens the account's options, if he wants an account.
  void Init(Action<> onClose, Action<> onLinkAccount);
  void OnClickOk();
  void OnClickCancel();
  void OnClickDim() { OnClickCancel(); }

 private:
  Answer<bool> wantsAccount_{*this, false};

  DESCRIBE(FIELDS(ButtonOk, ButtonCancel), OPERATIONS(OnClickOk, OnClickCancel, OnClickDim))
};

}  // namespace talvora
