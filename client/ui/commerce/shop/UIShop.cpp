/*
 * Fills the shop screen for one category at a time. Opening at a tab and choosing one both lead to
 * SetCategory, which stores the category, empties the list and calls UpdateUi. Changes of the
 * purchase history, the level or the first-purchase flag call UpdateUi alone, so the list isn't
 * emptied. A developers' button also steps the purchase test mode, which is kept in
 * RequestItemDelivery and not in this screen.
 */
#include "client/ui/commerce/shop/UIShop.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/commerce/shop/cards/UIShopItemElement.hpp"
#include "client/ui/commerce/shop/purchase/RequestItemDelivery.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
namespace {

// The tabs are in the order of `Category`.
int TabOf(UIShop::Category category) { return static_cast<int>(category) - static_cast<int>(UIShop::Category::Gem); }
UIShop::Category CategoryOf(int tab) { return UIShop::Category{tab + static_cast<int>(UIShop::Category::Gem)}; }

// Indexed by PurchaseTestType, so the order must match. The length sets how many modes the button
// goes through.
constexpr const char* PurchaseTestLabels[]{"결제만", "결제+배송", "결제+배송+검증"};

}  // namespace

void UIShop::OnShown() {
  Listen(History().OnChangeBuyHistory, &UIShop::UpdateUi);
  Listen(Self().OnChangeIsFirstIAP, &UIShop::UpdateUi);
  Listen(Self().OnChangeLevel, &UIShop::UpdateUi);
  Listen(Tabs->Chosen, &UIShop::OnChooseTab);
  // Developers only: the button can make the shop take a payment without delivering the goods.
  ButtonPurchaseTest->setActive(GameSettings::Instance().IsDevelopment);
  UpdateUiPurchaseTest();
}

void UIShop::OpenAt(Category category) {
  // Read before Open, which would make it true. A shop that is already open changes tabs without
  // the opening sound.
  const bool wasShown = IsShown();
  Open();
  if (wasShown) return SetCategory(category);
  OpenTab(category);
}

void UIShop::OpenTab(Category category) {
  SetCategory(category);
  PlayClip(SoundClip::EffectStoreopen);
}

void UIShop::SetCategory(Category category) {
  // Must be set before UpdateUi, which reads it to choose the items.
  currentTab_ = category;
  Tabs->Select(TabOf(category));
  InfiniteScrollItems->Clear();
  UpdateUi();
}

void UIShop::UpdateUi() {
  const IdList ids = MarketRows().GetShopItemIdList(currentTab_);
  // The ids are copied into the callback, as it can run after this method has returned.
  InfiniteScrollItems->SetItems(
      ids.size(), {NoOwner, [ids](int index, Object& card) { card.get<UIShopItemElement>()->Init(ids[index]); }});
  Tickets->UpdateTickets();
  UpdateTab();
}

void UIShop::UpdateTab() {
  for (int tab = 0; tab < static_cast<int>(Tabs->Tabs.size()); ++tab) {
    const Object& button = Tabs->Tabs[tab]->object();
    // The bonus badge shows while IsFirstIAP is false. It displaces the event badge, so a tab has
    // one badge at most.
    const bool hasFirstBonus = !Self().IsFirstIAP() && MarketRows().IsShopItemCategory1stBonus(CategoryOf(tab));
    button.child("Image1stBonus")->setActive(hasFirstBonus);
    button.child("ImageEvent")->setActive(!hasFirstBonus && MarketRows().IsShopItemCategoryEvent(CategoryOf(tab)));
  }
}

void UIShop::OnChooseTab(int tab) {
  SetCategory(CategoryOf(tab));
  PlayClip(SoundClip::EffectBuildingPiggyschoolTap);
}

void UIShop::OnClickClose() {
  PlayClip(SoundClip::EffectUiButtonReaction);
  Close(UIHide());
}

void UIShop::OnClickPurchaseTest() {
  auto& mode = RequestItemDelivery::Instance().PurchaseTest;
  // Wraps round: with three labels, mode 2 goes to 0.
  mode = static_cast<RequestItemDelivery::PurchaseTestType>((static_cast<std::size_t>(mode) + 1) %
                                                            std::size(PurchaseTestLabels));
  UpdateUiPurchaseTest();
}

void UIShop::UpdateUiPurchaseTest() {
  TextPurchaseTest->setText(PurchaseTestLabels[static_cast<int>(RequestItemDelivery::Instance().PurchaseTest)]);
}

}  // namespace talvora
