#pragma once

#include "client/actions/Costs.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/CostSlot.hpp"

namespace talvora {

// Offers an upgrade of the cart lab, which then holds more carts.
class UIExtend : public ScreenPart {
 public:
  // `onConfirmExtend` receives the old and the new capacity.
  void Init(std::int32_t buildingId, Action<std::int32_t, std::int32_t> onConfirmExtend);

 private:
  void OnClickExtend();
  void Extend(Actions::Missing missing);

  Ref<Text> TextTitle, TextSizeCurr, TextSizeNexx, TextPrice;
  std::vector<Ref<CostSlot>> Requirements;
  Ref<Object> ButtonExtend;
  Colour ColorSufficient, ColorInsufficient;
  std::int32_t buildingId_ = 0;
  Action<std::int32_t, std::int32_t> onConfirmExtend_;

  DESCRIBE(FIELDS(TextTitle, TextSizeCurr, TextSizeNexx, TextPrice, Requirements, ButtonExtend, ColorSufficient,
                  ColorInsufficient),
           OPERATIONS(OnClickExtend))
};

}  // namespace talvora
