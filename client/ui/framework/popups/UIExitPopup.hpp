#pragma once

#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Asks whether to leave the game.
class UIExitPopup : public Component {
 public:
  Ref<Text> TextMessage;
  Ref<Button> ButtonConfirm, ButtonCancel;

  static void Show();
  static void Hide();
  bool IsAnimationCompleted() const { return isAnimationCompleted_; }

  void OnClickConfirm();
  void OnClickCancel();
  void OnClickDim() { OnClickCancel(); }

  void onEnabled() override;
  static void Describe(TypeInfo<UIExitPopup>& type);

 private:
  bool isAnimationCompleted_ = false;
};

}  // namespace talvora
