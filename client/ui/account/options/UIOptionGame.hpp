/*
 * Declares a settings tab in which music and effects share the same volume code. The click and
 * slider handlers pass their own field by reference to ChangeVolume or ReadSlider, and both of
 * these end in UpdateUiSound, which refreshes the two volumes together.
 */
#pragma once

#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "engine/ui/widgets/Slider.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The settings tab for graphics and volume, with buttons for the language, the credits and so on. Changes take effect
// immediately.
class UIOptionGame : public ScreenPart {
 public:
  void UpdateUiPerformance();
  // Also sets the volumes in SoundManager, so it must not run before onCreated has filled the
  // fields, or it would set both to 0.
  void UpdateUiSound();
  void UpdateUiButtons();

  void onCreated() override;

 private:
  void OnShown() override;
  void OnHidden() override;
  void OnClickPerformance(int performance);
  void OnClickSoundBgm(bool isPlus) { ChangeVolume(bgmVolume_, isPlus); }
  void OnClickSoundEffect(bool isPlus) { ChangeVolume(effectVolume_, isPlus); }
  void OnBgmSliderValueChanged() { ReadSlider(bgmVolume_, *SliderBgm); }
  void OnEffectSliderValueChanged() { ReadSlider(effectVolume_, *SliderEffect); }
  void OnClickSelectLanguage();
  void OnClickCoupon();
  void OnClickCommunity();
  void OnClickCredit();
  void OnClickIntro();

  void ChangeVolume(int& volume, bool isPlus);
  // The volume must be the one that the slider shows, because the refresh writes the field back to
  // that slider.
  void ReadSlider(int& volume, const Slider& slider);

  Ref<UIToolTipController> ToolTip;
  std::vector<Ref<Object>> TogglesPerformance;  // sorted by level, starting with Low
  Ref<Text> SoundBgmValueText, SoundEffectValueText;
  Ref<Slider> SliderBgm, SliderEffect;
  Ref<Object> ButtonCoupon;
  // Percentages, where 100 is full volume. The zeros last only until onCreated.
  int bgmVolume_ = 0, effectVolume_ = 0;

  DESCRIBE(FIELDS(ToolTip, TogglesPerformance, SoundBgmValueText, SoundEffectValueText, SliderBgm, SliderEffect,
                  ButtonCoupon),
           OPERATIONS(OnClickPerformance, OnClickSoundBgm, OnClickSoundEffect, OnBgmSliderValueChanged,
                      OnEffectSliderValueChanged, OnClickSelectLanguage, OnClickCoupon, OnClickCommunity, OnClickCredit,
                      OnClickIntro))
};

}  // namespace talvora
