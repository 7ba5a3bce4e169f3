#include "client/ui/home/hud/panels/UIMainPlayerGoods.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/ui/home/Gauges.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

void UIMainPlayerGoods::OnShown() {
  GameData::Player& player = GameData::Instance().PlayerData();
  Listen(player.OnChangeGold, &UIMainPlayerGoods::OnChangeGold);
  Listen(player.OnChangeGem, &UIMainPlayerGoods::OnChangeGem);
  Listen(player.OnChangeIsFirstIAP, &UIMainPlayerGoods::OnChangeIsFirstIAP);
  OnChangeGold();
  OnChangeGem();
  OnChangeIsFirstIAP();
}

void UIMainPlayerGoods::Show() {
  SlideGold->Show();
  SlideGem->Show();
}

void UIMainPlayerGoods::Hide() {
  SlideGold->Hide(IsGainPending(Currency::Gold));
  SlideGem->Hide(IsGainPending(Currency::Gem));
}

void UIMainPlayerGoods::OnChangeGold() {
  TextGold->setText(ExpandMethods::ToMoneyString(GameData::Instance().PlayerData().Gold()));
  SlideGold->FollowGain(IsGainPending(Currency::Gold));
}

void UIMainPlayerGoods::OnChangeGem() {
  TextGem->setText(ExpandMethods::ToMoneyString(GameData::Instance().PlayerData().Gem()));
  SlideGem->FollowGain(IsGainPending(Currency::Gem));
}

void UIMainPlayerGoods::OnChangeIsFirstIAP() { FirstBonus->setActive(!GameData::Instance().PlayerData().IsFirstIAP()); }

// Gold is bought with gems, so its button leads there as well.
void UIMainPlayerGoods::OnClickShop() { Destinations::OpenGemShop(); }

}  // namespace talvora
