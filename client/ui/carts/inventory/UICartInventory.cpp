/*
 * Shows what a cart carries, on one tab the birds and piggies of its crew, on the other its items
 * and baby piggies. Init and the choice of a tab both lead to Refresh, which finds the cart by
 * cartId_ and passes one isCrew flag to ShowList and ShowCapacity, so that the list and the bars
 * match.
 */
#include "client/ui/carts/inventory/UICartInventory.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/ui/carts/buying/UICartCatalog.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/carts/inventory/UICartInventoryElement.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void UICartInventory::OnShown() {
  Listen(Tabs->Chosen, [this] {
    PlayClip(SoundClip::EffectBuildingPiggyschoolTap);
    Refresh();
  });
}

void UICartInventory::Init(std::int16_t cartId, InventoryType type) {
  cartId_ = cartId;
  // Has to come before Refresh, which reads the chosen tab back from Tabs.
  Tabs->Select(static_cast<int>(type));
  Refresh();
  // Hidden until OnCompleteActivateUI hands it to SlideOut after the opening animation.
  SubLayer->object().setActive(false);
}

void UICartInventory::OnCompleteActivateUI(UIAnimationMark mark) {
  CartInfomation->SlideOut(*SubLayer, {-250, -25}, {315, -25}, std::move(mark));
}

void UICartInventory::Refresh() {
  CartInfomation->SetCart(cartId_);
  const OwnCart* cart = Carts().GetCart(cartId_);
  if (!cart) return;
  const bool isCrew = InventoryType{Tabs->Selected()} == InventoryType::BirdAndPiggy;
  ShowList(*cart, isCrew);
  ShowCapacity(*cart, isCrew);
}

void UICartInventory::ShowList(const OwnCart& cart, bool isCrew) {
  using enum OwnCart::LoadedType;
  std::vector<UICartInventoryElement::ElementInfo> entries;
  // The order of the types is the order in the list: birds come before piggies, and items before
  // baby piggies.
  for (const auto type : {isCrew ? Unit : Item, isCrew ? Piggy : BabyPiggy})
    for (const auto& [id, count] : cart.Cargo().GetLoaded(type)) entries.push_back({type, id, count});
  // Captures a copy of the entries, because the list may fill cells after this method has
  // returned.
  const auto fill = [entries](int index, Object& cell) { cell.get<UICartInventoryElement>()->Init(entries[index]); };
  EmptyNote->setActive(entries.empty());
  // Removes the cells of the previous tab or cart before the new ones are set.
  List->Clear();
  List->SetCells(entries.size(), {NoOwner, fill});
}

void UICartInventory::ShowCapacity(const OwnCart& cart, bool isCrew) {
  const CartCapacity capacity = cart.GetCapacity();
  const std::int64_t birds = cart.TotalUnitCount(), piggies = cart.TotalPiggyCount();
  const std::int64_t gains = cart.TotalItemCount() + cart.TotalBabyPiggyCount();
  // A cart with no capacity for birds or for piggies doesn't show that kind's bar.
  const bool showsBirds = isCrew && capacity.Units > 0, showsPiggies = isCrew && capacity.Piggies > 0;
  // With both kinds, the text counts them together against Workers, while each bar keeps its own
  // limit. For 3 birds and 2 piggies with Workers at 8, Units at 6 and Piggies at 4, the text gets
  // 5 of 8, and the bars get 3 of 6 and 2 of 4.
  const bool showsBoth = showsBirds && showsPiggies;

  for (const auto& shown : {BirdInfo, PiggyInfo, ProgressIconBirdPiggy}) shown->setActive(showsBoth);
  ProgressIconBird->setActive(showsBirds && !showsBoth);
  ProgressIconPiggy->setActive(showsPiggies && !showsBoth);
  ProgressIconItem->setActive(!isCrew);
  BirdCount->setText(std::to_string(birds));
  PiggyCount->setText(std::to_string(piggies));
  ProgressValue->setText(!isCrew      ? FormatCountOfTotal(gains, capacity.Cargo)
                         : showsBoth  ? FormatCountOfTotal(birds + piggies, capacity.Workers)
                         : showsBirds ? FormatCountOfTotal(birds, capacity.Units)
                                      : FormatCountOfTotal(piggies, capacity.Piggies));

  const auto fill = [](Image& bar, bool isShown, float share) {
    bar.object().setActive(isShown);
    bar.setFillAmount(share);
  };
  fill(*ProgressBarItem, !isCrew, ShareOf(gains, capacity.Cargo));
  fill(*ProgressBarBird, showsBirds, ShareOf(birds, capacity.Units));
  fill(*ProgressBarPiggy, showsPiggies, ShareOf(piggies, capacity.Piggies));
  // Draw the fuller bar first, or it would hide the other one.
  const bool areBirdsFuller = ProgressBarBird->fillAmount() > ProgressBarPiggy->fillAmount();
  (areBirdsFuller ? ProgressBarBird : ProgressBarPiggy)->object().setSiblingIndex(0);
}

void UICartInventory::OnClickCatalog() {
  Close(Downwards);
  UICartCatalog::Open();
}

}  // namespace talvora
