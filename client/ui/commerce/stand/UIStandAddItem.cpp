/*
 * Lets the player prepare an offer from the items in the inventory and hands it to the callback
 * given to Init. Choosing a tab rebuilds the list, choosing an item creates `draft_`, and the
 * amount and price buttons change that draft and then show it. While there is no draft, those
 * buttons and the one that adds the item do nothing.
 */
#include "client/ui/commerce/stand/UIStandAddItem.hpp"

#include <algorithm>

#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/commerce/stand/UIStand.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

void UIStandAddItem::OnShown() {
  Listen(Tabs->Chosen, &UIStandAddItem::OnClickTab);
  ShowAdvertising();
  Reset();
}

void UIStandAddItem::ShowAdvertising() {
  const auto row = MarketRows().GetStand();
  if (!row) return;
  // 5400 seconds become 1 hour and 30 minutes; for 7200, the minutes are 0 and the shorter text is
  // used.
  const std::int32_t hours = row->AdvertiseTime / 3600, minutes = row->AdvertiseTime / 60 % 60;
  TextAdvertiseTime->Change(minutes == 0 ? "STAND_MARKET_ADVERTISE_TIME" : "STAND_MARKET_ADVERTISE_TIME_MINUTE",
                            {hours, minutes});
  // The text shows the part that is held back: a rate of 90 gives 10.
  TextAdvertiseCommission->Change("STAND_MARKET_ADVERTISE_COMMISSION", {100 - row->AdvertiseSellRate});
}

void UIStandAddItem::Reset() {
  // The selection doesn't survive a change of tab or a new opening of the screen, because the item
  // may no longer be in the list.
  draft_.reset();
  SetItemSelected(false);

  const auto& stored = Items();
  auto ids = Tabs->Selected() == 0 ? stored.GetMaterialItemList() : stored.GetProductItemList();
  std::erase_if(ids, [&](std::int32_t id) {
    const auto item = ItemRows().GetItem(id);
    return !item || !item->IsSellPossible() || stored.GetItemCount(id) == 0;
  });
  std::ranges::sort(ids);
  TextNoItem->setActive(ids.empty());
  // Copies `ids`, so that cells can still be filled after this method has returned.
  const auto fill = [this, ids](int index, Object& cell) {
    const std::int32_t id = ids[index];
    cell.get<UIInventoryItemElement>()->Init(id);
    // Without this, a cell that is filled again would also select its earlier item.
    cell.get<Button>()->clicked.Clear();
    cell.get<Button>()->clicked.Add({this, [this, id] { OnSelectItem(id); }});
  };
  List->Init();
  List->SetCells(ids.size(), {this, fill});
}

void UIStandAddItem::SetItemSelected(bool selected) {
  PanelItem->setActive(selected);
  TextSelecteItem->setActive(!selected);
}

void UIStandAddItem::OnSelectItem(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  const std::int64_t held = Items().GetItemCount(itemId);
  // Drop the old draft before the checks, so that an item that can't be offered doesn't leave the
  // previous one ready to be added.
  draft_.reset();
  SetItemSelected(item && held > 0);
  if (!item || held <= 0) return;

  itemId_ = itemId;
  draft_.emplace(StandDraft::Prices{item->GetSellPrice(), item->GetStandPriceMin(), item->GetStandPriceMax()}, held);
  SetSprite(*ImageItem, item->GetResourceName());
  TextItem->setText(item->GetName());
  TextAmount->setText(formatText("x{0}", draft_->Amount()));
  TextPrice->setText(ToMoneyString(draft_->Price()));
  ToolTip->InitAsItem(itemId, 0, BesideFinger, 0);
}

void UIStandAddItem::ShowChange(bool plus) {
  TextAmount->setText(formatText("x{0}", draft_->Amount()));
  TextPrice->setText(std::to_string(draft_->Price()));
  PlayClip(plus ? SoundClip::EffectBuildingPiggyschoolCountUp : SoundClip::EffectBuildingPiggyschoolCountDown);
}

void UIStandAddItem::OnClickTab() {
  PlayClip(SoundClip::EffectBuildingPiggyschoolTap);
  Reset();
}

void UIStandAddItem::OnClickAmount(bool plus) {
  if (draft_ && draft_->StepAmount(plus)) ShowChange(plus);
}

void UIStandAddItem::OnClickAmountMax() {
  if (draft_ && draft_->SetMaxAmount()) ShowChange(true);
}

void UIStandAddItem::OnClickPrice(bool plus) {
  if (draft_ && draft_->StepPrice(plus)) ShowChange(plus);
}

void UIStandAddItem::OnClickPriceMax() {
  if (!draft_) return;
  draft_->SetMaxPrice();
  ShowChange(true);
}

void UIStandAddItem::OnClickAdvertise() { PlayClip(SoundClip::EffectUiToggleOn); }

void UIStandAddItem::OnClickAddItem() {
  if (!draft_) return;
  const Actions::StandOffer offer{.ItemId = itemId_,
                                  .Amount = static_cast<std::int32_t>(draft_->Amount()),
                                  .Price = static_cast<std::int32_t>(draft_->Price()),
                                  .IsAdvertised = ToggleAdvertise->isOn()};
  // The offer is complete by now, and closing opens the stand on which the callback continues. The
  // callback is taken out of the member before it runs, so one call to Init leads to one offer at
  // most.
  OnClickClose();
  std::exchange(callback_, nullptr)(offer);
}

void UIStandAddItem::OnClickClose() {
  Close({.anim = UIAnimationType::SlideUp});
  UIStand::Open({.dim = UIDimType::Full, .anim = UIAnimationType::SlideUp});
}

}  // namespace talvora
