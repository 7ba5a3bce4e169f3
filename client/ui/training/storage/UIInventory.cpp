/*
 * Shows what a storage building holds and lets the player extend it. OpenForBuilding opens the
 * screen, and Init then chooses the building on which all later steps depend. SetItemList is the
 * common redraw, run by Init, by changes to the stored items and after an upgrade, and it ends by
 * refreshing the offer to extend. Once the opening animation completes, either the extension panel
 * slides out beside the grid or, with nothing left to extend, the grid slides to the middle.
 */
#include "client/ui/training/storage/UIInventory.hpp"

#include <algorithm>

#include "client/actions/village/Buildings.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/UINotEnough.hpp"
#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/factory/UIItemFactory.hpp"
#include "client/ui/training/items/UIItemInfoButton.hpp"
#include "client/ui/training/storage/UIInventoryItemElement.hpp"

namespace talvora {
namespace {

constexpr Vec2 GridBeside{-239, -18}, GridAlone{0, -18};
constexpr Vec2 ExtensionBehind{-300, 0}, ExtensionOut{319, -18};

}  // namespace

void UIInventory::OpenForBuilding(std::int32_t buildingId) {
  Open({.dim = UIDimType::Full,
        .anim = UIAnimationType::SlideDown,
        .onComplete = {this, &UIInventory::CompleteActiveUI}});
  Init(buildingId);
}

void UIInventory::OnShown() {
  Listen(Items().OnChangeMaterial, &UIInventory::SetItemList);
  Listen(Items().OnChangeProduct, &UIInventory::SetItemList);
  // A slide from an earlier showing could still be running and would move the grid away from the
  // position set next.
  world().service<Tweens>().cancel(GridPanel->object());
  GridPanel->setAnchoredPosition(GridBeside);
  ExtensionPanel->object().setActive(false);
}

void UIInventory::Init(std::int32_t uniqueId) {
  storage_ = Buildings().GetOwnBuilding(uniqueId);
  // A building without both of its master rows counts as no storage. StoredSort and ShowExtension
  // rely on this and use the rows without checking them.
  if (storage_ && !(storage_->MasterDataBuilding() && storage_->MasterDataBuildingUpgrade())) storage_ = nullptr;
  infiniteContents->Clear();
  SetItemList();
}

void UIInventory::CompleteActiveUI(UIAnimationMark mark) {
  const float seconds = UIManager::Instance().AnimationCurvePopDuration2;
  // Without an offer to show, the grid moves from x -239 to 0. Otherwise it stays, and the
  // extension panel slides from x -300 to 319.
  if (!storage_ || storage_->IsMaxLevel()) return Slide(*GridPanel, GridBeside, GridAlone, seconds, mark);
  ExtensionPanel->object().setActive(true);
  Slide(*ExtensionPanel, ExtensionBehind, ExtensionOut, seconds, mark);
}

void UIInventory::Slide(RectTransform& panel, Vec2 from, Vec2 to, float seconds, UIAnimationMark mark) {
  // The tween keeps this function, and with it the copy of mark, for as long as it runs. The panel
  // is held by reference and must outlive the slide.
  const auto place = [&panel, mark](Vec2 position) { panel.setAnchoredPosition(position); };
  place(from);
  world().service<Tweens>().play(
      panel.object(), Tween::value(from, to, seconds, place).with(UIManager::Instance().AnimationCurveSlide));
}

ItemSort UIInventory::StoredSort() const {
  using enum ItemSort;
  // With no storage this gives Material, so GetItemList can be called at any time.
  return storage_ && storage_->MasterDataBuilding()->Type == BuildingType::ItemStorage ? Product : Material;
}

IdList UIInventory::GetItemList() const {
  IdList ids = Items().GetItemList(StoredSort());
  std::ranges::sort(ids);
  return ids;
}

void UIInventory::SetItemList() {
  if (!storage_) return;
  const auto& items = Items();
  const std::int64_t held = items.GetTotalItemCount(StoredSort()), capacity = items.GetItemInventorySize(StoredSort());
  titleText->setText(NameAtLevel(*storage_));
  inventorySizeText->setText(formatText("{0}/{1}", held, capacity));
  // Both numbers are converted before dividing, because whole-number division would give 0 until
  // the storage is full. Holding 150 of 200 fills 0.75 of the gauge, and a capacity of 0 leaves it
  // empty.
  inventoryGaugeImage->setFillAmount(capacity > 0 ? static_cast<float>(held) / static_cast<float>(capacity) : 0);

  const IdList ids = GetItemList();
  EmptyNote->setActive(ids.empty());
  infiniteContents->SetCells(
      ids.size(), {NoOwner, [ids](int index, Object& cell) { cell.get<UIInventoryItemElement>()->Init(ids[index]); }});
  ShowExtension();
}

void UIInventory::ShowExtension() {
  // The last level has no following row, which hides the offer. Otherwise the price and materials
  // come from the current level's row, and only the new size from the next: going from level 3 to
  // 4 is paid as row 3 says.
  const auto next = BuildingRows().GetBuildingUpgrade(storage_->BuildingId, storage_->Level + 1);
  if (!next) return ExtensionPanel->object().setActive(false);
  const auto& row = *storage_->MasterDataBuildingUpgrade();
  currentSizeText->setText(std::to_string(row.Ability01));
  nextSizeText->setText(std::to_string(next->Ability01));
  extandPriceText->setText(ToMoneyString(row.UpgradePrice));
  for (std::size_t i = 0; i < Requirements.size(); ++i) {
    // UpgradeItems needs an entry for each slot in Requirements.
    const auto [id, needed] = row.UpgradeItems.at(i);
    CostSlot& slot = *Requirements[i];
    ShowItemCost(slot, needed > 0 ? id : 0, needed);
    // This replaces the amount after ShowItemCost has set up the slot. If 3 of 5 are held and the
    // slot is insufficient, the 3 gets a colour of its own.
    slot.SetAmount(formatText(slot.IsInsufficient() ? "<color=#DF3905>{0}</color><color=#F1E5D3>/{1}</color>"
                                                    : "<color=#F1E5D3>{0}/{1}</color>",
                              Items().GetItemCount(id), needed));
  }
}

void UIInventory::OnClickExtend() {
  if (!storage_) return;
  // Only a lack of items leads to the offer to buy them. Every other verdict, success included,
  // goes on to UpgradeBuilding, which upgrades or shows the reason.
  if (Actions::CanUpgrade(*storage_).Why != Verdict::Reason::Item) return UpgradeBuilding(Actions::Missing::Refuse);
  std::vector<std::pair<std::int32_t, std::int32_t>> missing;
  for (const auto& [id, count] : Actions::FindMissingMaterials(Actions::UpgradeMaterials(*storage_)))
    missing.emplace_back(id, count);
  UINotEnough::Open().Init(missing, {this, [this](std::int32_t) { UpgradeBuilding(Actions::Missing::BuyForGems); }});
}

void UIInventory::UpgradeBuilding(Actions::Missing missing) {
  // The purchase screen calls back later, so the storage is checked again here.
  if (!storage_) return;
  // Read both sizes before upgrading, because SetItemList overwrites these texts with those of the
  // new level.
  const std::string before = currentSizeText->text(), after = nextSizeText->text();
  const ActionResult done = Actions::Upgrade(*storage_, missing);
  if (done.Why == Verdict::Reason::Piggy) return Popups::ShowAlertMessage(TextOf("COMMON_POPUP_NOT_ENOUGH_PIGGY"));
  if (done.Why == Verdict::Reason::CellsTaken) return Popups::ShowAlertMessage(TextOf("NOT_ENOUGH_SPACE_MEG"));
  if (done.Why == Verdict::Reason::WrongState) return Popups::ShowAlertMessage(TextOf("STORAGE_BUSY"));
  if (Shortages::Instance().Tell(done)) return;

  if (IVillage* village = IVillage::Current()) village->RefreshBuilding(storage_->UniqueId);
  RewardFlights::Instance().Fly(done.Gained, extandPriceText->object().position());
  Popups::ShowExtendResultPopup(TextOf("STORAGE_EXTENDED"), before, after);
  SetItemList();
  // SetItemList has already hidden the extension panel if no next level exists, so the grid can
  // take the middle.
  if (storage_->IsMaxLevel())
    Slide(*GridPanel, GridBeside, GridAlone, UIManager::Instance().AnimationCurveSlideDuration);
}

void UIInventory::OnClickClose() {
  Close({.anim = UIAnimationType::SlideUp});
  // If the player opened the storage from a factory, return there. The main display remains hidden while the factory is
  // open.
  const UIItemFactory* factory = UIItemFactory::Shown();
  if (!factory) return ReturnVillageFocus();
  if (IVillage* village = IVillage::Current()) village->FocusBuilding(factory->GetBuildingUID());
}

}  // namespace talvora
