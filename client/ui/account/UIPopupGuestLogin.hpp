#pragma once

#include <functional>

#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Warns that a guest's progress stays on this device.
class UIPopupGuestLogin : public Component {
 public:
  Ref<Button> ButtonOk, ButtonCancel;

  void Init(std::function<void()> onClickOk) { onClickOk_ = std::move(onClickOk); }
  void OnClickOk();
  void OnClickCancel();
  void OnClickDim() { OnClickCancel(); }
  static void Describe(TypeInfo<UIPopupGuestLogin>& type);

 private:
  std::function<void()> onClickOk_;
};

}  // namespace talvora
