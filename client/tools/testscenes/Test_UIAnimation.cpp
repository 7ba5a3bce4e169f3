/*
 * Opens a confirm popup with one animation and sets the other as the animation for hiding it.
 */
#include "client/tools/testscenes/Test_UIAnimation.hpp"

#include "client/ui/framework/popups/UICommonPopup.hpp"

namespace talvora {

void Test_UIAnimation::Show(UIAnimationType show, UIAnimationType hide) {
  auto& popup = UICommonPopup::Open({.dim = UIDimType::Full, .anim = show});
  popup.Init(UICommonPopup::ButtonType::Confirm, "", "UIAnimation Test!!", {});
  popup.HideAnimation = hide;
}

}  // namespace talvora
