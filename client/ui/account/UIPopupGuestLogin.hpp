#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Warns that a guest's village can only be played on this device.
class UIPopupGuestLogin : public Screen<UIPopupGuestLogin, Layer::Popup> {
 public:
  Ref<Button> ButtonOk, ButtonCancel;

  void Init(Action<> onClickOk) { onClickOk_ = std::move(onClickOk); }
  void OnClickOk();
  void OnClickCancel();
  void OnClickDim() { OnClickCancel(); }

 private:
  Action<> onClickOk_;

  DESCRIBE(FIELDS(ButtonOk, ButtonCancel), OPERATIONS(OnClickOk, OnClickCancel, OnClickDim))
};

}  // namespace talvora
