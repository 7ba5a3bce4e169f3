#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Reminds a guest to link an account, so that the village can't be lost.
class UIPopupGuestWarning : public Screen<UIPopupGuestWarning, Layer::Popup> {
 public:
  // The preference that stores when the player last closed the reminder, in Unix seconds as text.
  static constexpr const char* KeyGuestMappingLastTime = "GuestMappingLastTime";

  Ref<Button> ButtonOk, ButtonCancel;

  // Calls one of the callbacks when the popup has closed: `onLinkAccount` if the player wants to link an account,
  // otherwise `onClose`.
  void Init(Action<> onClose, Action<> onLinkAccount);
  void OnClickOk();
  void OnClickCancel();
  void OnClickDim() { OnClickCancel(); }

 private:
  Answer<bool> wantsAccount_{*this, false};

  DESCRIBE(FIELDS(ButtonOk, ButtonCancel), OPERATIONS(OnClickOk, OnClickCancel, OnClickDim))
};

}  // namespace talvora
