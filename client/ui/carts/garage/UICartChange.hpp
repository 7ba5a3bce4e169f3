/*
 * Declares the screen that parks one of the player's carts at a given lot, with a list to choose
 * from and a panel that shows the choice.
 */
#pragma once

#include "client/state/map/CartState.hpp"
#include "client/ui/carts/common/UICartInfomation.hpp"
#include "client/ui/carts/garage/UICartList.hpp"

namespace talvora {

// Lets the player choose the cart for a parking lot.
class UICartChange : public Screen<UICartChange> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  void Init(std::int16_t parkingLotId);
  void OnCompleteActivateUI(UIAnimationMark mark);
  void onUpdate() override;

 private:
  CartState::Cart* SelectedCart() const;
  void SetCart(std::int16_t cartId);
  void OnClickDeploy();
  Routine RequestChangeCart();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  // The sheet around CartInfomation. Init hides it and OnCompleteActivateUI slides it out.
  Ref<RectTransform> SubLayer;
  // Also holds the selection: SelectedCart looks up the id that it returns.
  Ref<UICartInfomation> CartInfomation;
  Ref<UICartList> CartList;
  Ref<Button> Deploy;
  // Set by Init, which must run before the other methods use it.
  std::int16_t lotId_ = 0;

  DESCRIBE(FIELDS(SubLayer, CartInfomation, CartList, Deploy), OPERATIONS(OnClickDeploy, OnClickClose, OnClickDim))
};

}  // namespace talvora
