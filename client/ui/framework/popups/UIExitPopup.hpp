/*
 * Declares the popup that asks before the game quits, with static functions to open and close it
 * from anywhere.
 */
#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

class UIExitPopup : public Screen<UIExitPopup, Layer::Loading> {
 public:
  static constexpr ScreenPolicy Policy{.StaysInReach = true, .HidesOnLeaving = GameArea::Village | GameArea::Map};

  Ref<Text> TextMessage;
  Ref<Button> ButtonConfirm, ButtonCancel;

  static void Show();
  static void Hide();
  // True only between the end of the opening animation and the start of closing.
  bool IsAnimationCompleted() const { return isAnimationCompleted_ && !IsClosing(); }

  void OnClickConfirm();
  void OnClickCancel() { Close(); }
  void OnClickDim() { OnClickCancel(); }

  void OnShown() override;

 private:
  // Cleared by each Show, and set by the callback that Show passes along.
  bool isAnimationCompleted_ = false;

  DESCRIBE(FIELDS(TextMessage, ButtonConfirm, ButtonCancel), OPERATIONS(OnClickConfirm, OnClickCancel, OnClickDim))
};

}  // namespace talvora
