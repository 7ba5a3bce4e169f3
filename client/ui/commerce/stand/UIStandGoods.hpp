#pragma once

#include "client/state/trade/StandState.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows an offer's item, amount and price, at a stand and in the stand market.
class UIStandGoods : public Component {
 public:
  // For the player's own offer, shows the price that the player asks. Otherwise shows the price to pay, beside the
  // original price if there is a discount for friends.
  void Show(const StandState::StandSlot& offer, bool isOwn);
  // Darkens an item that the player can't buy, until the next call to Show.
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
