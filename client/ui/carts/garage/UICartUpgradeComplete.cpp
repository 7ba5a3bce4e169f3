#include "client/ui/carts/garage/UICartUpgradeComplete.hpp"

#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/framework/rewards/RewardFlights.hpp"

namespace talvora {

void UICartUpgradeComplete::Show(std::int16_t cartId, Gains experience) {
  if (const OwnCart* cart = Data().GetCart(cartId)) RefreshLot(cart->ParkingLotBuildingUID);
  UICartUpgradeComplete& popup = Open(Onward(Arrival<UICartUpgradeComplete>(), SoundClip::EffectUiLevelUp));
  popup.CartInfomation->SetCart(cartId);
  popup.experience_ = std::move(experience);
}

void UICartUpgradeComplete::OnCompleteActivateUI(const UIAnimationMark&) {
  RewardFlights::Instance().Fly(std::exchange(experience_, {}), object().position());
}

}  // namespace talvora
