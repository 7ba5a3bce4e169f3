/*
 * Keeps the graphics and volume settings of the tab in step with the game. Both volumes are held
 * as whole percentages, read from SoundManager on creation; the buttons and sliders change these
 * fields, and UpdateUiSound then writes them to the widgets and to SoundManager. The performance
 * level has no copy here and is read back from GamePerformance at each refresh.
 */
#include "client/ui/account/options/UIOptionGame.hpp"

#include <algorithm>
#include <cmath>

#include "client/foundation/GamePerformance.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/state/GameState.hpp"
#include "client/ui/account/Urls.hpp"
#include "client/ui/account/help/UICredit.hpp"
#include "client/ui/account/intro/UIIntro.hpp"
#include "client/ui/account/options/OptionScreens.hpp"
#include "client/ui/account/options/UIOptionSelectLanguage.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/core/WebViews.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr int VolumeStep = 10, FullVolume = 100;

// Rounds instead of cutting off, so that a volume of 0.7 gives 70 even if the float product lands
// slightly below it.
int ToPercent(float masterVolume) { return static_cast<int>(std::lround(masterVolume * FullVolume)); }

}  // namespace

void UIOptionGame::onCreated() {
  const SoundManager& sound = SoundManager::Instance();
  bgmVolume_ = ToPercent(sound.GetBgmMasterVolume());
  effectVolume_ = ToPercent(sound.GetEffectMasterVolume());
}

void UIOptionGame::OnShown() {
  UpdateUiPerformance();
  UpdateUiSound();
  UpdateUiButtons();
  // The tooltip text is set from code, so it must be fetched again when the language changes while
  // the tab is open.
  Listen(TextManager::Instance().OnChangeLanguage, &UIOptionGame::UpdateUiPerformance);
}

// Saves the volumes only now, because dragging a slider changes them in every frame.
void UIOptionGame::OnHidden() { App::current().preferences().save(); }

void UIOptionGame::UpdateUiPerformance() {
  ToolTip->Init(TextOf("OPTION_GAME_PERFORMANCE_DESC"),
                {.Pivot = UIToolTip::PositionPivot::Left, .Space = 30, .MinWidth = 300}, 0);
  // The first toggle stands for Low and each further one for the next enum value, so the levels
  // must be numbered without gaps.
  int level = static_cast<int>(Performance::Low);
  for (const Ref<Object>& toggle : TogglesPerformance)
    UIExtension::ToggleUI(*toggle, Performance{level++} == GamePerformance::Instance().PerformanceLevel());
}

void UIOptionGame::UpdateUiSound() {
  SoundBgmValueText->setText(std::to_string(bgmVolume_));
  SoundEffectValueText->setText(std::to_string(effectVolume_));
  // Set silently, because a change event would lead through ReadSlider back into this method.
  SliderBgm->setValueSilently(static_cast<float>(bgmVolume_));
  SliderEffect->setValueSilently(static_cast<float>(effectVolume_));
  SoundManager::Instance().SetEffectVolume(effectVolume_);
  SoundManager::Instance().SetBgmVolume(bgmVolume_);
}

void UIOptionGame::UpdateUiButtons() { ButtonCoupon->setActive(!Game().IsReviewMode); }

void UIOptionGame::OnClickPerformance(int performance) {
  PlayButtonSound();
  GamePerformance::Instance().SetPerformanceLevel(Performance{performance});
  UpdateUiPerformance();
}

void UIOptionGame::ChangeVolume(int& volume, bool isPlus) {
  PlayButtonSound();
  // At 95 a step up gives 100, not 105, and at 5 a step down gives 0.
  volume = std::clamp(volume + (isPlus ? VolumeStep : -VolumeStep), 0, FullVolume);
  UpdateUiSound();
}

void UIOptionGame::ReadSlider(int& volume, const Slider& slider) {
  // The cast drops the fraction, so 42.7 becomes 42. If the tap isn't accepted, the volume stays
  // as it was, and the refresh moves the slider back to it.
  if (AcceptsTap(object())) volume = static_cast<int>(slider.value());
  UpdateUiSound();
}

void UIOptionGame::OnClickSelectLanguage() {
  PlayButtonSound();
  UIOptionSelectLanguage::Open();
}

void UIOptionGame::OnClickCoupon() {
  PlayButtonSound();
  Utils::ShowWebView(Urls::GetUrl(Urls::UrlType::Coupon));
}

void UIOptionGame::OnClickCommunity() {
  PlayButtonSound();
  Utils::ShowWebView(Urls::GetUrl(Urls::UrlType::Community));
}

void UIOptionGame::OnClickCredit() {
  PlayButtonSound();
  UICredit::Open();
}

void UIOptionGame::OnClickIntro() { UIIntro::Open(); }

}  // namespace talvora
