#pragma once

#include <map>
#include <optional>

#include "client/ui/commerce/market/trade/UIMarketTradeItemPopup.hpp"
#include "client/ui/commerce/market/trade/UIMarketTradeOnDisplayItemElement.hpp"
#include "client/ui/commerce/market/trade/UIMarketTradePurchasedItemElement.hpp"
#include "client/ui/framework/popups/GemOffer.hpp"

namespace talvora {

// The market while it is open: its two clocks, the goods on offer, and those that the player holds. It keeps nothing
// between showings, and ends by itself when the market closes.
class UIMarketTrade : public ScreenPart {
 public:
  std::uint64_t GetPriceChangeRemainTime() const;  // seconds; the market has to be open

  void onUpdate() override;

 private:
  void OnShown() override;
  void OnHidden() override;
  void FetchGoods();
  void FetchPrices();
  void Init();
  void UpdateData();
  void ClearCards();
  void UpdatePurchasedCard(std::int32_t marketItemId);
  void ShowTotals();
  void ShowCloseTime();
  void ShowRefreshTime();
  void Leave();

  void OnClickClose();
  void CallbackClickDisplayItem(std::int32_t marketItemId);
  void CallbackClickPurchasedItem(std::int32_t marketItemId);
  void CallbackTradeItem(std::int32_t marketItemId);
  void OfferUnlock(std::int32_t marketItemId, std::uint32_t price);

  Ref<UIMarketTradeBuyItemPopup> BuyPopup;
  Ref<UIMarketTradeSellItemPopup> SellPopup;
  Ref<MultiLanguageText> CloseTimeNumText, RefreshTimeNumText, TaxNumText;
  Ref<Text> IncomeNumText, GoldNumText;
  Ref<RectTransform> DisplayContainer, PurchasedContainer;
  Ref<Object> NothingHeld;

  std::map<std::int32_t, Ref<UIMarketTradeOnDisplayItemElement>> displayCards_;
  std::map<std::int32_t, Ref<UIMarketTradePurchasedItemElement>> purchasedCards_;
  std::uint64_t nextPriceChangeTimeWithoutPauseDuration_ = 0;      // Unix seconds
  std::optional<std::uint64_t> closeRemainMinutes_, refreshTime_;  // as shown
  GemOffer unlock_;

  DESCRIBE(FIELDS(BuyPopup, SellPopup, CloseTimeNumText, RefreshTimeNumText, TaxNumText, IncomeNumText, GoldNumText,
                  DisplayContainer, PurchasedContainer, NothingHeld),
           OPERATIONS(OnClickClose))
};

}  // namespace talvora
