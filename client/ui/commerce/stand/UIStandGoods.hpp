#pragma once

#include "client/state/trade/StandState.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The goods of an offer with what they cost, at a stand and in the stand market.
class UIStandGoods : public Component {
 public:
  // His own at the price that he asks; another's at what he would pay, beside what a friend is spared.
  void Show(const StandState::StandSlot& offer, bool isOwn);
  // Until they are shown again: they can't be had.
  void Dim(Colour tint);

 private:
  void Tint(Colour tint);

  Ref<Image> ImageItem, ImagePrice;
  Ref<Text> TextAmount, TextPriceOriginal, TextPriceCurrent;
  Colour ColorPrice, ColorPriceDiscount;

  DESCRIBE(FIELDS(ImageItem, ImagePrice, TextAmount, TextPriceOriginal, TextPriceCurrent, ColorPrice,
                  ColorPriceDiscount))
};

}  // namespace talvora
