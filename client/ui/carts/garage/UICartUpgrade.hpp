#pragma once

#include "client/actions/Costs.hpp"
#include "client/state/map/CartState.hpp"
#include "client/ui/carts/common/UICartInfomation.hpp"
#include "client/ui/kit/CostSlot.hpp"

namespace talvora {

// Compares a cart with its next grade, and shows what the upgrade costs.
class UICartUpgrade : public Screen<UICartUpgrade> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  static void Show(std::int16_t cartId);
  void OnCompleteActivateUI(const UIAnimationMark&);

 private:
  void Init(const CartState::Cart& cart);
  void ShowCosts(const CartState::Cart& cart);
  void OnClickUpgrade();
  void OnConfirmUpgrade();
  Routine RequestUpgrade(Actions::Missing missing);
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<UICartInfomation> CartOld, CartNew;
  std::vector<Ref<CostSlot>> Materials;  // the slot after the last material shows the gold
  Ref<Text> LevelNeed, TimeNeed;
  Colour ColorLevelEnough, ColorLevelNotEnough;
  std::int16_t cartId_ = 0;

  DESCRIBE(FIELDS(CartOld, CartNew, Materials, LevelNeed, TimeNeed, ColorLevelEnough, ColorLevelNotEnough),
           OPERATIONS(OnClickUpgrade, OnClickClose, OnClickDim))
};

}  // namespace talvora
