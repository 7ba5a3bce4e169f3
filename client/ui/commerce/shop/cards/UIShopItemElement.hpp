/*
 * Presents one shop item as a card with its texts, remaining purchases, lock, badge and buy
 * button. Init is the only way in: it looks up the row and runs the private setters, which need a
 * row that was found. Calling it again moves the card to another item and stops the old countdown.
 */
#pragma once

#include "client/foundation/text/MultiLanguageTextImage.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/ui/commerce/shop/cards/UIShopItemButtons.hpp"

namespace talvora {

// The card of a shop item. Lists reuse their cards for different items. The template is UI/Parts/Shop/Card.
class UIShopItemElement : public ScreenPart {
 public:
  void Init(std::int32_t shopItemId);

 private:
  bool HasFirstPurchaseBonus() const;
  void SetInfo();
  void SetFirstEvent();
  void SetBuyCount();
  void SetButtonBuy();
  void SetLock();
  void SetBadge();
  Routine UpdateEvent();
  void OnClickHelp();

  Ref<Image> ImageBack, ImageIcon;
  Ref<MultiLanguageTextImage> ImageTag;
  Ref<Text> TextName, TextDescription1, TextDescription2, TextBuyCount;
  Ref<Object> ObjectEvent, ObjectText1stBonus, ObjectTextEvent;  // the badge and its two texts
  Ref<Text> TextEventDescription, TextEventTime;
  Ref<UIShopItemButtonBuy> ButtonBuy;
  Ref<UIShopItemButtonTicket> ButtonTicket;
  Ref<Object> ObjectLock, ButtonHelp;
  Ref<Text> TextLock;
  // Null if the last id was unknown, in which case the card is hidden.
  RowPtr<MarketTables::ShopItem> item_;

  DESCRIBE(FIELDS(ImageBack, ImageIcon, ImageTag, TextName, TextDescription1, TextDescription2, TextBuyCount,
                  ObjectEvent, ObjectText1stBonus, ObjectTextEvent, TextEventDescription, TextEventTime, ButtonBuy,
                  ButtonTicket, ObjectLock, ButtonHelp, TextLock),
           OPERATIONS(OnClickHelp))
};

}  // namespace talvora
