/*
 * Opens the popup for a finished upgrade and redraws the lot of the cart. Show only stores the
 * experience, which flies when the opening animation has ended.
 */
#include "client/ui/carts/garage/UICartUpgradeComplete.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/state/map/CartState.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/scenes/RewardFlights.hpp"

namespace talvora {

void UICartUpgradeComplete::Show(std::int16_t cartId, Gains experience) {
  if (const OwnCart* cart = Carts().GetCart(cartId)) RefreshLot(cart->ParkingLotBuildingUID);
  UICartUpgradeComplete& popup =
      Open(SlideInFromAbove(NotifyWhenOpen<UICartUpgradeComplete>(), SoundClip::EffectUiLevelUp));
  popup.CartInfomation->SetCart(cartId);
  popup.experience_ = std::move(experience);
}

void UICartUpgradeComplete::OnCompleteActivateUI(const UIAnimationMark&) {
  // The exchange empties experience_, so the same gains can't fly twice.
  RewardFlights::Instance().Fly(std::exchange(experience_, {}), object().position());
}

}  // namespace talvora
