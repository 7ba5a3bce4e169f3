/*
 * Shows gold and gems, and lets each counter stay or come back while a gain is on its way to it. A
 * gain that flies to another screen's counter, as found by UIPlayerGoods::FindVisibleIcon, doesn't
 * count.
 */
#include "client/ui/home/hud/panels/UIMainPlayerGoods.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/home/Gauges.hpp"
#include "client/ui/home/hud/panels/UIPlayerGoods.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {
namespace {

// True while a gain is flying to this counter rather than to another screen's counter.
bool ExpectsGain(Currency currency) { return IsGainPending(currency) && !UIPlayerGoods::FindVisibleIcon(currency); }

}  // namespace

void UIMainPlayerGoods::OnShown() {
  PlayerState::Player& player = Self();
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
  // Gold and gems are judged separately: if only gold is in flight, the gems leave at once, and
  // gold leaves after the OnChangeGold that finds nothing pending.
  SlideGold->Hide(ExpectsGain(Currency::Gold));
  SlideGem->Hide(ExpectsGain(Currency::Gem));
}

void UIMainPlayerGoods::OnChangeGold() {
  TextGold->setText(ExpandMethods::ToMoneyString(Self().Gold()));
  SlideGold->ShowDuringGain(ExpectsGain(Currency::Gold));
}

void UIMainPlayerGoods::OnChangeGem() {
  TextGem->setText(ExpandMethods::ToMoneyString(Self().Gem()));
  SlideGem->ShowDuringGain(ExpectsGain(Currency::Gem));
}

// The test is inverted: FirstBonus shows while IsFirstIAP is false.
void UIMainPlayerGoods::OnChangeIsFirstIAP() { FirstBonus->setActive(!Self().IsFirstIAP()); }

// Also used for gold, since the player buys gold with gems.
void UIMainPlayerGoods::OnClickShop() { Destinations::OpenGemShop(); }

}  // namespace talvora
