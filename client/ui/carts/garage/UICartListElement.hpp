/*
 * Declares a list cell that keeps its cart's id rather than a pointer. Init sets the id, a tap
 * hands it to OnTap, and OnShown and the two routines use it to find the cart again.
 */
#pragma once

#include "client/events/EventActionTarget.hpp"
#include "client/state/map/CartState.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A cart in the list, with its parking lot or the remaining time of its upgrade.
class UICartListElement : public ScreenPart {
 public:
  Action<std::int16_t> OnTap;

  void Init(std::int16_t cartId, bool isSelected);
  std::int16_t GetCartId() const { return cartId_; }

  // Keeps the template's font size, which UpdateTime needs when a cell that showed the completed
  // text is used for a running upgrade.
  void onCreated() override { upgradeFontSize_ = TextUpgrade->style().size; }

 private:
  void OnShown() override;
  void OnHidden() override;
  void OnClick() { OnTap(cartId_); }
  void ShowType(CartType type);
  void ShowStatus(const CartState::Cart& cart);
  Routine UpdateTime();
  Routine PlayHammering();

  Ref<Image> ImageBG, ImageCart;
  Ref<Object> ImageDeployed, ImageUpgrade, ImageSelected, ImageSellLock, EffectUpgrade;
  Ref<Text> TextType, TextDeployed, TextStatus, TextLevel, TextUpgrade;
  Ref<EventActionTarget> ActionTarget;
  float TextUpgradeCompleteFontSize = 26;
  float upgradeFontSize_ = 0;
  // Stays 0 until Init has found a cart and its row.
  std::int16_t cartId_ = 0;

  DESCRIBE(FIELDS(ImageBG, ImageCart, ImageDeployed, ImageUpgrade, ImageSelected, ImageSellLock, EffectUpgrade,
                  TextType, TextDeployed, TextStatus, TextLevel, TextUpgrade, ActionTarget,
                  TextUpgradeCompleteFontSize),
           OPERATIONS(OnClick))
};

}  // namespace talvora
