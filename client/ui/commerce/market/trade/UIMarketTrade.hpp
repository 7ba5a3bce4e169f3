#pragma once

#include <map>
#include <optional>

#include "client/ui/commerce/market/trade/UIMarketTradeItemPopup.hpp"
#include "client/ui/commerce/market/trade/UIMarketTradeOnDisplayItemElement.hpp"
#include "client/ui/commerce/market/trade/UIMarketTradePurchasedItemElement.hpp"
#include "client/ui/framework/popups/GemPrompt.hpp"

namespace talvora {

// The trade view of an open market: the items for sale, the player's items, and countdowns to the next price change and
// to the closing time. Closes when the market does.
class UIMarketTrade : public ScreenPart {
 public:
  std::uint64_t GetPriceChangeRemainTime() const;  // seconds; call only while the market is open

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
  void PromptToUnlock(std::int32_t marketItemId, std::uint32_t price);

  Ref<UIMarketTradeBuyItemPopup> BuyPopup;
  Ref<UIMarketTradeSellItemPopup> SellPopup;
  Ref<MultiLanguageText> CloseTimeNumText, RefreshTimeNumText, TaxNumText;
  Ref<Text> IncomeNumText, GoldNumText;
  Ref<RectTransform> DisplayContainer, PurchasedContainer;
  Ref<Object> NothingHeld;

  std::map<std::int32_t, Ref<UIMarketTradeOnDisplayItemElement>> displayCards_;
  std::map<std::int32_t, Ref<UIMarketTradePurchasedItemElement>> purchasedCards_;
  std::uint64_t nextPriceChangeTimeWithoutPauseDuration_ = 0;      // Unix seconds
  std::optional<std::uint64_t> closeRemainMinutes_, refreshTime_;  // the values currently shown
  GemPrompt unlock_;

  DESCRIBE(FIELDS(BuyPopup, SellPopup, CloseTimeNumText, RefreshTimeNumText, TaxNumText, IncomeNumText, GoldNumText,
                  DisplayContainer, PurchasedContainer, NothingHeld),
           OPERATIONS(OnClickClose))
};

}  // namespace talvora
