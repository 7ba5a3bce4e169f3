/*
 * Shows what the next level of a building costs and carries out the upgrade. Init compares the
 * rows of the current and the next level. A click goes to OnClickExtend, which checks the price
 * and asks about missing materials, and from there to Extend, which upgrades the building and
 * reports both capacities through the callback given to Init.
 */
#include "client/ui/carts/garage/UIExtend.hpp"

#include "client/actions/village/Buildings.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/carts/garage/MissingMaterials.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/ui/training/items/UIItemInfoButton.hpp"

namespace talvora {

void UIExtend::Init(std::int32_t buildingId, Action<std::int32_t, std::int32_t> onConfirmExtend) {
  buildingId_ = buildingId;
  onConfirmExtend_ = std::move(onConfirmExtend);
  const auto* lab = Buildings().GetOwnBuilding(buildingId);
  const auto row = lab && lab->MasterDataBuilding() ? lab->MasterDataBuildingUpgrade() : nullptr;
  // Null when there is no higher level. The button is then hidden, and a text takes the place of
  // the next size.
  const auto next = row ? BuildingRows().GetBuildingUpgrade(lab->BuildingId, lab->Level + 1) : nullptr;
  ButtonExtend->setActive(next != nullptr);
  // Comes before the early returns, so that no costs from an earlier Init stay visible.
  for (const Ref<CostSlot>& slot : Requirements) slot->Hide();
  if (!row) return;
  TextTitle->setText(formatText("{0} {1}", TextOf(lab->MasterDataBuilding()->Name), TextOf("TERM_EXTEND")));
  TextSizeCurr->setText(std::to_string(row->Ability01));
  TextSizeNexx->setText(next ? std::to_string(next->Ability01) : TextOf("CART_LAB_LARGEST"));
  if (!next) return;
  // The costs of a step are in the row of the level it starts from, while the new capacity is in
  // the next row.
  TextPrice->setText(ToMoneyString(row->UpgradePrice));
  TextPrice->setColour(row->IsUpgrade() ? ColorSufficient : ColorInsufficient);
  for (std::size_t i = 0; i < Requirements.size(); ++i)
    ShowItemCost(*Requirements[i], row->UpgradeItems.at(i).Id, row->UpgradeItems.at(i).Count);
}

void UIExtend::OnClickExtend() {
  const auto* lab = Buildings().GetOwnBuilding(buildingId_);
  if (!lab) return;
  // The message gets the shortfall, not the price: with a price of 500 and 320 in hand, it gets
  // 180.
  if (const auto row = lab->MasterDataBuildingUpgrade(); !row->IsUpgrade())
    return Shortages::Instance().ShowNotEnoughCurrencyMessage(
        row->UpgradePriceType, row->UpgradePrice - Self().GetGoods(row->UpgradePriceType));
  PromptForMissingMaterials(Actions::UpgradeMaterials(*lab), {this, &UIExtend::Extend});
}

void UIExtend::Extend(Actions::Missing missing) {
  auto* lab = Buildings().GetOwnBuilding(buildingId_);
  const auto next = lab ? BuildingRows().GetBuildingUpgrade(lab->BuildingId, lab->Level + 1) : nullptr;
  if (!next) return;
  // Must be read before the upgrade, which changes the level that this row is looked up by.
  const std::int32_t before = lab->MasterDataBuildingUpgrade()->Ability01;
  const ActionResult done = Actions::Upgrade(*lab, missing);
  if (Shortages::Instance().Tell(done)) return;
  RewardFlights::Instance().Fly(done.Gained, TextPrice->object().position());
  if (IVillage* village = IVillage::Current()) village->RefreshBuilding(buildingId_);
  onConfirmExtend_(before, next->Ability01);
}

}  // namespace talvora
