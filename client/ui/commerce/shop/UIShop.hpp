#pragma once

#include <vector>

#include "client/masterdata/tables/MarketTables.hpp"
#include "client/ui/commerce/shop/UIShopTicket.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"

namespace talvora {

// The shop. Sells gems for money, other things for gems or gold, and special offers during events.
class UIShop : public Screen<UIShop>, public IShopScreen, public IGemShop, public IEventShop {
 public:
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Any};

  using Category = MarketTables::ShopItem::Category;

  void OpenGemTab() override { OpenAt(Category::Gem); }
  void OpenEventTab() override { OpenAt(Category::Event); }
  void OpenTab(Category category) override;
  // Updates the cards, the tickets and the tabs' badges. Keeps the scroll position.
  void UpdateUi();
  // Rebuilds the list and scrolls back to its start.
  void RefreshItems() { SetCategory(currentTab_); }

 private:
  void OnShown() override;
  void OpenAt(Category category);
  void SetCategory(Category category);
  void UpdateTab();
  void UpdateUiPurchaseTest();
  void OnChooseTab(int tab);
  void OnClickClose();
  void OnClickPurchaseTest();

  Ref<TabStrip> Tabs;
  Ref<InfiniteScroll> InfiniteScrollItems;
  Ref<UIShopTicket> Tickets;
  Ref<Object> ButtonPurchaseTest;
  Ref<Text> TextPurchaseTest;
  Category currentTab_ = Category::None;

  DESCRIBE(FIELDS(Tabs, InfiniteScrollItems, Tickets, ButtonPurchaseTest, TextPurchaseTest),
           OPERATIONS(OnClickClose, OnClickPurchaseTest))
};

}  // namespace talvora
