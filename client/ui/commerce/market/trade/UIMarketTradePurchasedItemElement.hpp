#pragma once

#include "client/ui/commerce/market/trade/PriceTrend.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The card of a good that the player owns. Shows the price paid, and whether selling now would make a profit after tax.
class UIMarketTradePurchasedItemElement : public ScreenPart {
 public:
  void Init(std::int32_t marketItemId, Action<std::int32_t> clickCallback);
  void UpdateData();

  void onUpdate() override;

 private:
  void OnClick() { clickCallback_(marketItemId_); }

  Ref<Object> ItemBackImage, ItemBackUpImage, ItemBackDownImage;
  Ref<Image> ItemImage;
  Ref<PriceArrows> Arrows;
  Ref<Text> CountNumText, PriceNumText;
  float CosDegree = 0;  // phase of the arrows' pulse
  std::int32_t marketItemId_ = 0;
  Action<std::int32_t> clickCallback_;

  DESCRIBE(FIELDS(ItemBackImage, ItemBackUpImage, ItemBackDownImage, ItemImage, Arrows, CountNumText, PriceNumText),
           OPERATIONS(OnClick))
};

}  // namespace talvora
