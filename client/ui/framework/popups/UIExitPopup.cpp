/*
 * Asks whether to quit the game, and tells the player when the next cart will be back. Show opens
 * the popup and tracks the end of its opening animation. OnShown builds the text from the carts'
 * remaining times, and OnClickConfirm quits.
 */
#include "client/ui/framework/popups/UIExitPopup.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/map/CartState.hpp"
#include "client/ui/framework/widgets/UIToolTip.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIExitPopup::Show() {
  UIShow show = UIShow::AsPopup();
  show.onComplete = [] {
    // Looks the popup up again, because it may have closed before the animation ended.
    if (UIExitPopup* shown = Shown()) shown->isAnimationCompleted_ = true;
  };
  Open(show).isAnimationCompleted_ = false;
}

void UIExitPopup::Hide() {
  if (UIExitPopup* shown = Shown()) shown->Close();
}

void UIExitPopup::OnShown() {
  std::int64_t untilCart = 0;  // seconds until the next cart is back from its trip
  for (const CartState::Cart* cart : Carts().GetCartArray()) {
    const std::int64_t left = cart->GetAutoPlayRemainTime(Timer::Now());
    // Here 0 means that no cart has been found yet. Remaining times of 0, 300 and 120 give 120:
    // the first is skipped, the second is taken, and the third is shorter.
    if (left > 0 && (untilCart == 0 || left < untilCart)) untilCart = left;
  }
  std::string message = TextOf("EXIT_MESSAGE");
  if (untilCart > 0)
    message += "\n" + formatText(TextOf("EXIT_CART_BACK"), UIToolTip::GetTimeString(static_cast<int>(untilCart)));
  TextMessage->setText(message);
}
void UIExitPopup::OnClickConfirm() { App::current().quit(); }

}  // namespace talvora
