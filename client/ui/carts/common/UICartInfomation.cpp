/*
 * Hands the same cart to the model viewer and the info viewer, so that the two agree, and slides
 * the panel that holds them into view.
 */
#include "client/ui/carts/common/UICartInfomation.hpp"

#include "client/state/map/CartState.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {

void UICartInfomation::SetCart(std::int16_t cartId) {
  const OwnCart* cart = Carts().GetCart(cartId);
  cartId_ = cart ? cartId : std::int16_t{0};
  // Clears both viewers, so that a cart that no longer exists doesn't stay on display.
  if (!cart) return SetCartWithMasterId(0, 0);
  CartModelViewer->SetCart(*cart);
  CartInfoViewer->SetCart(*cart);
}

void UICartInfomation::SetCartWithMasterId(std::int32_t cartMasterId, std::int32_t driverId) {
  CartModelViewer->SetCart(cartMasterId, driverId);
  CartInfoViewer->SetCart(cartMasterId);
}

void UICartInfomation::SlideOut(RectTransform& sheet, Vec2 from, Vec2 to, UIAnimationMark mark) {
  if (sheet.object().isActiveSelf()) return PlayParticle();
  sheet.object().setActive(true);
  StopParticle();
  sheet.setAnchoredPosition(from);
  const UIManager& ui = UIManager::Instance();
  const auto place = [&sheet](Vec2 position) { sheet.setAnchoredPosition(position); };
  Tweens& tweens = world().service<Tweens>();
  // Ends an earlier slide, which would otherwise move the sheet at the same time as the new one.
  tweens.cancel(sheet.object());
  // The callback keeps a copy of `mark` until the slide has ended.
  tweens.play(
      sheet.object(),
      Tween::value(from, to, ui.AnimationCurveSlideDuration, place).with(ui.AnimationCurveSlide).then([this, mark] {
        PlayParticle();
      }));
}

}  // namespace talvora
