/*
 * Runs the factory screen, which lists products by grade and turns a drag from the strip into a
 * job in the queue. Init sets the factory_ that the lists, the countdown and the drag depend on,
 * and OnHidden clears it. Inventory and level events rebuild the product list, the completion
 * callback rebuilds the queue, and the countdown is refreshed on each update. A drag starts in
 * OnLeaveList, passes through OnDragItem and ends in OnEndDragItem or StopDragging, with
 * selectedItem_ shared between them.
 */
#include "client/ui/training/factory/UIItemFactory.hpp"

#include "client/actions/village/Factories.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/factory/FactoryProducts.hpp"
#include "client/ui/training/factory/UIItemListElement.hpp"

namespace talvora {
namespace {

constexpr int FactoryHelpChapter = 6, FirstGradeHelpPage = 2;
constexpr Vec3 OverTheStrip{0, 220, 0}, BelowTheStrip{0, 121, 0};

// Returns the prefix of this factory's control names in `uicontrol.txt`.
std::string ControlPrefixOf(ItemGroupKind group) {
  using enum ItemGroupKind;
  switch (group) {
    case WoodWork:
      return "Factory_Woodwork";
    case Jewelry:
      return "Factory_Jewelry";
    case Food:
      return "Factroy_Food";
    case Wool:
      return "Factory_Wool";
    case Tool:
      return "Factory_Tool";
    case Chemicals:
      return "Factory_Chemicals";
    // Another group leaves the control keys with only their suffix, such as _Grade02_Tab.
    default:
      return "";
  }
}

// If the verdict is a refusal, shows the reason and returns true. Frequent reasons appear at `position` instead of in a
// popup.
bool ShowRefusal(const Verdict& verdict, Vec3 position) {
  using enum Verdict::Reason;
  // An accepted verdict takes this path too, and the result of Tell then lets the caller carry on.
  if (verdict.Why != SlotsTaken && verdict.Why != Item) return Shortages::Instance().Tell(verdict);
  Popups::ShowCommonMessage03(
      TextOf(verdict.Why == SlotsTaken ? "FULL_SLOT_MESSAGE" : "POPUP_MESSAGE_FRIEND_MANUFACTURE_NOT_ENOUGH_MATERIAL"),
      position);
  return true;
}

}  // namespace

void UIItemFactory::onCreated() {
  DragOutList& strip = *Queue->Strip;
  strip.OnLeave = {this, &UIItemFactory::OnLeaveList};
  strip.OnCarry = {this, &UIItemFactory::OnDragItem};
  strip.OnDrop = {this, &UIItemFactory::OnEndDragItem};
  strip.OnCancel = {this, &UIItemFactory::StopDragging};
}

void UIItemFactory::OpenForBuilding(std::int32_t buildingId) {
  Open({.dim = UIDimType::CenterHole,
        .anim = UIAnimationType::PopScale,
        .onComplete = {this, &UIItemFactory::OnCompleteActiveAnimation},
        .sound = SoundClip::None});
  Init(buildingId);
}

void UIItemFactory::OnShown() {
  auto& items = Items();
  Listen(items.OnChangeMaterial, &UIItemFactory::SetItemList);
  Listen(items.OnChangeProduct, &UIItemFactory::SetItemList);
  Listen(Self().OnChangeLevel, &UIItemFactory::SetItemList);
  items.SetCompleteCallback({this, &UIItemFactory::SetItemMakeList});
  // The strip stays off until OnCompleteActiveAnimation enables it, so no drag starts while the
  // screen is still opening.
  Queue->Strip->setEnabled(false);
}

void UIItemFactory::OnHidden() {
  tab_ = Tab::None;
  factory_ = nullptr;
  if (!world().isBeingDestroyed()) Items().SetCompleteCallback({});
}

void UIItemFactory::Init(std::int32_t uniqueId) {
  factory_ = Buildings().GetOwnBuilding(uniqueId);
  // Later steps use the building's table row without testing it, so a building without one counts
  // as no factory.
  if (factory_ && !factory_->MasterDataBuilding()) factory_ = nullptr;
  if (!factory_) return;
  NameLevelText->setText(NameAtLevel(*factory_));
  ShowLocks();
  SetTab(Tab::Normal);
  SetItemMakeList();
}

void UIItemFactory::ShowLocks() {
  const auto& row = *factory_->MasterDataBuilding();
  const std::string stem = ControlPrefixOf(row.ItemGroupId);
  for (const auto& [lock, key] : {std::pair(RareTabLock, "_Grade02_Tab"), std::pair(UniqueTabLock, "_Grade03_Tab")}) {
    // The key is set before Rule and Refresh, so that both work with this factory's control:
    // Factory_Wool gives Factory_Wool_Grade02_Tab. Without a rule the tooltip gets level 0.
    lock->SetKey(stem + key);
    const auto rule = lock->Rule();
    lock->Refresh(
        formatText(TextOf("FACTORY_TAB_TOOLTIP"), TextOf(row.Name), rule ? rule->GetRequiredBuildingLevel() : 0));
  }
  ButtonLevelUp->Lock->SetKey(stem + "_Upgrade_Lock");
  ButtonLevelUp->Init(*factory_);
}

void UIItemFactory::SetTab(Tab tab) {
  tab_ = tab;
  for (int i = 0; i < std::ssize(TabHighlights); ++i) TabHighlights[i]->setActive(Tab{i} == tab);
  Products->Clear();  // scrolls back to the start
  SetItemList();
}

void UIItemFactory::SetItemList() {
  if (!factory_) return;
  // Tabs count from 0 and grades from 1, so Rare, which is 1, asks for grade 2.
  const IdList ids = FactoryProducts::GetListed(*factory_, ItemRow::Grade{static_cast<int>(tab_) + 1});
  // The callback owns a copy of the ids and tests factory_ again, so it doesn't depend on this
  // call still running or on the screen still being shown.
  Products->SetItems(ids.size(), {this, [this, ids](int index, Object& view) {
                                    if (factory_) view.get<UIItemListElement>()->Init(ids[index], *factory_);
                                  }});
}

void UIItemFactory::SetItemMakeList() {
  if (!factory_) return;
  // ShowSlots empties the row, so the jobs are drawn after it, and ShowProgress comes last to
  // bring back the countdown that it hid.
  Queue->ShowSlots(*factory_);
  for (int slot = 0; slot < Queue->UsableSlotCount(*factory_); ++slot) {
    const Proto_ItemMake* job = Items().GetItemMake(factory_->UniqueId, slot);
    if (const auto item = job ? ItemRows().GetItem(job->ItemId) : nullptr)
      Queue->Slot(slot).ShowJob(item->GetResourceName(), job->Amount);
  }
  std::int64_t waiting = 0;
  // Adds up the amounts instead of counting batches: batches of 2 and 3 show 5.
  for (const auto& batch : Items().GetItemCompleteList(factory_->UniqueId)) waiting += batch->Amount;
  Queue->ShowWaitingCount(waiting);
  ShowProgress();
}

void UIItemFactory::ShowProgress() {
  const auto& items = Items();
  const Proto_ItemMake* job = factory_ ? items.GetItemMake(factory_->UniqueId, 0) : nullptr;
  if (!job) return;
  // A start time ahead of the clock counts as no time elapsed. A job of 300 seconds that started
  // 40 seconds ago has 260 left. Once nothing is left, the panel stays as it is until the queue is
  // redrawn.
  const std::int64_t left =
      ItemMaking::GetMakingSeconds(*job) - std::max<std::int64_t>(Timer::Now() - job->StartTime, 0);
  const bool isFree = Game().IsActiveTutorial && !Acting().FinishingCostsGems(PlayerView::Work::Other);
  if (left > 0) Queue->ShowProgress(left, items.GetCompletePrice(factory_->UniqueId), isFree);
}

void UIItemFactory::OnLeaveList(Object& pressed, PointerEvent&) {
  const auto* product = pressed.getInParents<UIItemListElement>();
  if (!factory_ || !product || product->IsLock()) return;
  // This check only decides whether the drag may start. Make gives its own verdict at the drop,
  // since slots and materials could change in between.
  if (ShowRefusal(Actions::CanMake(*factory_, product->GetItemId()), OverTheStrip)) return;
  selectedItem_ = product->GetItemId();
  SetSprite(*DragImage, ItemRows().GetItem(selectedItem_)->GetResourceName());
  DragImage->object().setActive(true);
  Queue->Strip->StartItemDrag();
}

void UIItemFactory::OnDragItem(PointerEvent& event) {
  Queue->MoveToFinger(DragImage->object(), event.position);
  const bool aims = factory_ && Queue->IsInDropZone(event.position);
  // The enlarged slot is the empty one that the inventory reports, not the one under the finger.
  Queue->Highlight(aims ? Items().GetEmptySlot(factory_->UniqueId) : -1);
}

void UIItemFactory::OnEndDragItem(PointerEvent& event) {
  // MakeItem has to come before StopDragging, which resets the selected item to 0.
  if (factory_ && !IsClosing() && Queue->IsInDropZone(event.position)) MakeItem(selectedItem_);
  StopDragging();
}

void UIItemFactory::StopDragging() {
  selectedItem_ = 0;
  DragImage->object().setActive(false);
  Queue->Highlight(-1);
}

void UIItemFactory::MakeItem(std::int32_t itemId) {
  if (ShowRefusal(Actions::Make(*factory_, itemId), BelowTheStrip)) return;
  SetItemList();
  SetItemMakeList();
  if (const auto worker = PiggyRows().GetPiggyByItemGroupId(ItemRows().GetItem(itemId)->GetGroupId()))
    PlayClip(worker->PiggyWorkStartSound);
}

void UIItemFactory::OnClickTab(int tab) {
  // Init picks the first tab through SetTab, so opening the screen doesn't play the sound of a
  // click.
  if (tab_ != Tab::None) PlayClip(SoundClip::EffectBuildingPiggyschoolTap);
  SetTab(Tab{tab});
}

void UIItemFactory::OnClickHelp() {
  Destinations::ShowUIHelp(FactoryHelpChapter, FirstGradeHelpPage + static_cast<int>(tab_));
}

void UIItemFactory::OnClickItemMakeComplete() {
  if (!factory_) return;
  const ActionResult done = Actions::FinishMaking(*factory_);
  if (Shortages::Instance().Tell(done)) return;
  // The countdown belongs to the job in slot 0, so the rewards of finishing it fly from there.
  RewardFlights::Instance().Fly(done.Gained, Queue->Slot(0).object().position());
}

void UIItemFactory::OnClickAddSlot() {
  if (!factory_) return;
  const std::string next = NameAtLevel(factory_->BuildingId, factory_->Level + 1);
  // An empty name means that there is no next level to point to. At level 4 the message names
  // level 5 instead.
  Queue->PromptToBuySlot(*factory_,
                         next.empty() ? TextOf("QUEUE_LONGEST") : formatText(TextOf("LIMIT_BUILDING_LEVEL"), next),
                         {this, &UIItemFactory::SetItemMakeList});
}

void UIItemFactory::OnClickClose() {
  // Ends a running drag first, so that its picture and the enlarged slot don't linger while the
  // screen closes.
  StopDragging();
  Close({.anim = UIAnimationType::PopScale, .sound = SoundClip::None});
  ReturnVillageFocus();
}

}  // namespace talvora
