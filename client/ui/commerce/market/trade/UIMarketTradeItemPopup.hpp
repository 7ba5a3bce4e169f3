// The trade view's popups, in which the player chooses how many goods to buy or sell.
#pragma once

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/state/Reply.hpp"
#include "client/ui/commerce/market/trade/PriceTrend.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Slider.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Holds what buying and selling share: the chosen count, the price display and the sending of the
// trade. A derived class says how many goods there are and how many the player can trade, and
// redraws its own part in ShowCosts. Init must come first, since the other methods look the good
// up by the id it stores.
class UIMarketTradeItemPopup : public ScreenPart {
 public:
  // Shows the popup. `onTraded` receives the good's id once the server has accepted the trade.
  void Init(std::int32_t marketItemId, Action<std::int32_t> onTraded);
  // Keeps the chosen count, unless the new price puts it above what the player can trade.
  void UpdateData();  // call when the prices have changed

 protected:
  using Good = MarketState::MarketItem;

  // Sends the trade. Closes the popup if the server accepts it.
  void Trade(Reply<> (*action)(std::int32_t goodId, std::uint32_t count));
  void OnClickClose() { object().setActive(false); }

  std::int32_t marketItemId_ = 0;
  std::uint32_t count_ = 0;

 private:
  virtual std::uint32_t AvailableCount(const Good& good) const = 0;
  // Differs from AvailableCount only when buying, where the gold can run out before the stock
  // does.
  virtual std::uint32_t MaxCount(const Good& good) const = 0;
  // Runs after each change of count or price, once count_ is up to date.
  virtual void ShowCosts(const Good&) {}

  void OnSliderValueChanged();
  void OnClickPlus();
  void OnClickMinus();
  void OnClickMax();
  void SetCount(std::uint32_t count);  // limits `count` to what the player can trade
  void ShowQuantity(const Good& good);

  Ref<Text> ItemNameText, ItemRemainCountNumText, PriceNumText, PriceNumText2, PriceChangeRateNumText;
  Ref<Image> ItemImage;
  Ref<Object> ItemBackBlueImage, ItemBackRedImage, ItemBackYellowImage;
  Ref<Object> PriceChangeBackBlueImage, PriceChangeBackRedImage, PriceChangeBackYellowImage;
  Ref<PriceArrows> Arrows;
  Ref<Text> CountNumText, TotalPriceNumText;
  Ref<Slider> CountSlider;
  Action<std::int32_t> onTraded_;
  // True from the sending of a trade until its reply, accepted or not. Meanwhile Trade ignores
  // further taps.
  bool isAsking_ = false;

  DESCRIBE(FIELDS(ItemNameText, ItemRemainCountNumText, PriceNumText, PriceNumText2, PriceChangeRateNumText, ItemImage,
                  ItemBackBlueImage, ItemBackRedImage, ItemBackYellowImage, PriceChangeBackBlueImage,
                  PriceChangeBackRedImage, PriceChangeBackYellowImage, Arrows, CountNumText, TotalPriceNumText,
                  CountSlider),
           OPERATIONS(OnSliderValueChanged, OnClickPlus, OnClickMinus, OnClickMax, OnClickClose))
};

class UIMarketTradeBuyItemPopup : public UIMarketTradeItemPopup {
  std::uint32_t AvailableCount(const Good& good) const override { return good.GetCount(); }
  std::uint32_t MaxCount(const Good& good) const override;
  // Shows no cost of its own; a count of 0, as when the gold is too low, disables the button.
  void ShowCosts(const Good&) override { ButtonBuy->setInteractable(count_ > 0); }
  void OnClickBuy();

  Ref<Button> ButtonBuy;

  DESCRIBE(INHERITS(UIMarketTradeItemPopup), FIELDS(ButtonBuy), OPERATIONS(OnClickBuy))
};

// The player can sell all that he owns of the good, so both limits are the same number. Selling a
// count of 0 closes the popup without a trade.
class UIMarketTradeSellItemPopup : public UIMarketTradeItemPopup {
  std::uint32_t AvailableCount(const Good& good) const override { return good.GetPurchaseCount(); }
  std::uint32_t MaxCount(const Good& good) const override { return good.GetPurchaseCount(); }
  void ShowCosts(const Good& good) override;
  void OnClickSell();

  Ref<MultiLanguageText> TaxRateNumText;
  Ref<Text> TaxNumText;

  DESCRIBE(INHERITS(UIMarketTradeItemPopup), FIELDS(TaxRateNumText, TaxNumText), OPERATIONS(OnClickSell))
};

}  // namespace talvora
