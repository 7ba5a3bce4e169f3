/*
 * Declares the popup for a closed market's income, which Init must fill after opening; a tap on
 * the dim counts as a confirmation.
 */
#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows what the player has earned or lost in a market that has closed.
class UIMarketResultPopup : public Screen<UIMarketResultPopup, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  void Init(bool cameraReturnFocus, Action<> closeCallback);

 private:
  void OnHidden() override;
  void OnClickConfirm();
  void OnClickDim() { OnClickConfirm(); }

  Ref<Object> GreatPicture, BadPicture, EffectParent;
  Ref<Text> DescriptionText, IncomeNumText;
  // Spawned by Init for a positive income, and held until it goes back to the pool.
  Ref<Object> effect_;
  bool cameraReturnFocus_ = false;
  // Keeps the caller's callback until OnClickConfirm delivers it.
  Answer<> closed_{*this};

  DESCRIBE(FIELDS(GreatPicture, BadPicture, EffectParent, DescriptionText, IncomeNumText),
           OPERATIONS(OnClickConfirm, OnClickDim))
};

}  // namespace talvora
