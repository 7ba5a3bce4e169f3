#pragma once

#include "client/ui/carts/common/UICartInfomation.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Lets the player buy the first cart of each type.
class UICartBuyBase : public Screen<UICartBuyBase> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  void Refresh();
  void OnCompleteActivateUI(const UIAnimationMark&);

 private:
  void OnClickButtonBuyBaseCart(int type);
  Routine Buy(std::int32_t masterId);
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  // One entry for each cart type, in the order of `CartType`.
  std::vector<Ref<UICartInfomation>> CartInfomation;
  std::vector<Ref<Button>> ButtonBuy;
  std::vector<Ref<Text>> TextPrice, TextCondition;
  std::vector<Ref<Object>> ImageLock;

  DESCRIBE(FIELDS(CartInfomation, ButtonBuy, TextPrice, TextCondition, ImageLock),
           OPERATIONS(OnClickButtonBuyBaseCart, OnClickClose, OnClickDim))
};

}  // namespace talvora
