#pragma once

#include <functional>

#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Reminds a guest that an account would keep his village safe.
class UIPopupGuestWarning : public Component {
 public:
  // When he put the reminder off last: Unix seconds as text.
  static constexpr const char* KeyGuestMappingLastTime = "GuestMappingLastTime";

  Ref<Button> ButtonOk, ButtonCancel;

  // One of them runs when the popup is gone: the second, which opens the account's options, if he wants an account.
  void Init(std::function<void()> onClose, std::function<void()> onLinkAccount);
  void OnClickOk();
  void OnClickCancel();
  void OnClickDim() { OnClickCancel(); }
  static void Describe(TypeInfo<UIPopupGuestWarning>& type);

 private:
  void Close(const std::function<void()>& whenClosed);
  std::function<void()> onClose_, onLinkAccount_;
  bool isClosing_ = false;
};

}  // namespace talvora
