/*
 * Plays the sounds of the options screen, passes updates on to the account tab, and runs the
 * caller's action after the closing animation.
 */
#include "client/ui/account/options/UIOption.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/ui/account/options/OptionScreens.hpp"
#include "client/ui/account/options/UIOptionAccount.hpp"

namespace talvora {

void UIOption::onCreated() {
  Tabs->Chosen.Add([](int) { SoundManager::Instance().PlayOnce(SoundClip::EffectBuildingPiggyschoolTap); });
}

void UIOption::Init(Tab tab, Action<> onClose) {
  onClose_ = std::move(onClose);
  SetTab(tab);
}

void UIOption::UpdateUiAccount() { object().getInChildren<UIOptionAccount>(true)->UpdateUiAccount(); }

void UIOption::OnClickClose() {
  PlayButtonSound();
  OnClose();
}

void UIOption::OnClose() {
  // Reads onClose_ only when the animation ends, so an Init before that replaces the action.
  Close({.anim = UIAnimationType::SlideUp, .onComplete = {this, [this] { onClose_(); }}});
}

}  // namespace talvora
