// The two buttons of a shop card. Both open the buy popup.
#pragma once

#include "client/masterdata/tables/MarketTables.hpp"
#include "client/ui/commerce/shop/cards/UIShopItemCurrency.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Shows the price, or the time until the player can buy the item again.
class UIShopItemButtonBuy : public ScreenPart {
 public:
  void Init(std::int32_t itemId);

 private:
  void SetActiveButton(bool isActive);
  Routine UpdateCoolTime(RowPtr<MarketTables::ShopItem> item);
  void OnClickBuy();

  Ref<Button> ButtonBuy;
  Ref<UIShopItemCurrency> Price;
  std::int32_t shopItemId_ = 0;

  DESCRIBE(FIELDS(ButtonBuy, Price), OPERATIONS(OnClickBuy))
};

// Shows the price in tickets next to the regular price.
class UIShopItemButtonTicket : public ScreenPart {
 public:
  void Init(std::int32_t itemId);

 private:
  void OnClickBuy();

  Ref<Image> ImageCurrency, ImageTicket;
  Ref<Text> TextCurrencyCount, TextTicketCount;
  std::int32_t shopItemId_ = 0;

  DESCRIBE(FIELDS(ImageCurrency, ImageTicket, TextCurrencyCount, TextTicketCount), OPERATIONS(OnClickBuy))
};

}  // namespace talvora
