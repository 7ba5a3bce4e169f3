#pragma once

#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "engine/ui/widgets/Slider.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The tab for graphics, volumes and links. Changes take effect immediately. The managers store them.
class UIOptionGame : public ScreenPart {
 public:
  void UpdateUiPerformance();
  void UpdateUiSound();
  void UpdateUiButtons();

  void onCreated() override;

 private:
  void OnShown() override;
  void OnHidden() override;
  void OnClickPerformance(int performance);
  void OnClickSoundBgm(bool isPlus) { Step(bgmVolume_, isPlus); }
  void OnClickSoundEffect(bool isPlus) { Step(effectVolume_, isPlus); }
  void OnBgmSliderValueChanged() { Follow(bgmVolume_, *SliderBgm); }
  void OnEffectSliderValueChanged() { Follow(effectVolume_, *SliderEffect); }
  void OnClickSelectLanguage();
  void OnClickCoupon();
  void OnClickCommunity();
  void OnClickCredit();
  void OnClickIntro();

  void Step(int& volume, bool isPlus);
  void Follow(int& volume, const Slider& slider);

  Ref<UIToolTipController> ToolTip;
  std::vector<Ref<Object>> TogglesPerformance;  // sorted by level, starting with Low
  Ref<Text> SoundBgmValueText, SoundEffectValueText;
  Ref<Slider> SliderBgm, SliderEffect;
  Ref<Object> ButtonCoupon;
  int bgmVolume_ = 0, effectVolume_ = 0;

  DESCRIBE(FIELDS(ToolTip, TogglesPerformance, SoundBgmValueText, SoundEffectValueText, SliderBgm, SliderEffect,
                  ButtonCoupon),
           OPERATIONS(OnClickPerformance, OnClickSoundBgm, OnClickSoundEffect, OnBgmSliderValueChanged,
                      OnEffectSliderValueChanged, OnClickSelectLanguage, OnClickCoupon, OnClickCommunity, OnClickCredit,
                      OnClickIntro))
};

}  // namespace talvora
