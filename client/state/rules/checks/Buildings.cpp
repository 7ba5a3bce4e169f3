/*
 * Decides whether the acting player can buy, place, move, store, enable, upgrade or finish a
 * building, add a slot to it, or shoot a star. The checks read the player's state and the building
 * tables and change nothing. Most begin by finding the building and testing its status with
 * HasStatus, since later steps dereference the building and its row. Costs and levels are then
 * combined with AllOf, which reports the first refusal, and questions of space go through
 * AreCellsFree to the village grid.
 */
#include "client/state/rules/checks/Buildings.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Production.hpp"

namespace talvora::Actions {
namespace {

using State = OwnBuilding::State;

// Success also guarantees that the building and its table row exist. Callers rely on this when
// they dereference either one without another test.
Verdict HasStatus(const std::optional<OwnBuilding>& building, State status) {
  if (!building || !BuildingRows().GetBuildingData(building->BuildingId)) return {Reason::Unknown};
  return Check(building->Status == status, Reason::WrongState);
}

RowPtr<BuildingUpgradeRow> UpgradeRowOf(const OwnBuilding& building) {
  return BuildingRows().GetBuildingUpgrade(building.BuildingId, building.Level);
}

Verdict AreCellsFree(const Footprint& cells, std::int32_t without = VillageGrid::NoBuilding) {
  // The id goes to GetVillageGrid and not to IsBuildingBuild, so any building that is still marked
  // in the returned grid blocks the cells.
  return Check(Acting().GetVillageGrid(without).IsBuildingBuild(cells), Reason::CellsTaken);
}

Verdict AreCellsFree(std::int32_t uniqueId, const OwnBuilding& building, const Spot& spot) {
  // A building that is being upgraded already covers the cells of its next level, so it needs that
  // larger space wherever it goes.
  const bool isUpgrading = building.Status == State::Upgrading;
  return AreCellsFree(FootprintOf(building.BuildingId, building.Level, isUpgrading, spot), uniqueId);
}

// Compares the sizes before and after the upgrade at the same corner, and asks for free cells only
// if one side grows, such as from 3 by 3 to 4 by 3. Without a next level both sizes are equal, and
// the check passes.
Verdict HasRoomToGrow(std::int32_t uniqueId, const OwnBuilding& building) {
  const Footprint now = FootprintOf(building.BuildingId, building.Level, false, building.Position);
  const Footprint grown = FootprintOf(building.BuildingId, building.Level, true, building.Position);
  return grown.Width > now.Width || grown.Height > now.Height ? AreCellsFree(grown, uniqueId) : Verdict{};
}

}  // namespace

Verdict CanBuyBuilding(std::int32_t buildingId) {
  using BuildResult = BuildingRow::BuildResult;
  const auto row = BuildingRows().GetBuildingData(buildingId);
  if (!row || row->Buy == BuildingRow::BuyType::None) return {Reason::Unknown};
  const BuildResult result = row->IsBuild();
  // Only this result carries a level for the player to reach; the other failures below are
  // reported as a plain limit.
  if (result == BuildResult::ErrorPlayerLevelLimit)
    return {Reason::PlayerLevel, 0, row->IsPlayerLevelLimit() ? row->PlayerLevelLimit : row->GetNextLevelIncreament()};
  if (result != BuildResult::Success) return {Reason::AtLimit};
  // The price depends on the copy's number, and stored buildings count too. With 2 in the village
  // and 1 in storage, this is the price of the fourth.
  const std::int32_t copy =
      Acting().GetBuildingMapCount(buildingId) + Acting().GetBuildingInventoryCount(buildingId) + 1;
  return HasGoods(row->GetPriceType(copy), row->GetPrice(copy));
}

Verdict CanBuyBuilding(std::int32_t buildingId, const Spot& spot) {
  // The price and limits come first, so an unknown building is refused before its footprint is
  // needed. A new building has the size of level 1.
  if (const Verdict price = CanBuyBuilding(buildingId); !price) return price;
  return AreCellsFree(FootprintOf(buildingId, 1, false, spot));
}

Verdict CanSetUpBuilding(std::int32_t uniqueId, const Spot& spot) {
  const auto building = Acting().GetBuilding(uniqueId);
  const Verdict stored = HasStatus(building, State::Inventory);
  // The building is dereferenced only after HasStatus has confirmed that it exists.
  return stored ? AreCellsFree(uniqueId, *building, spot) : stored;
}

Verdict CanMoveBuilding(std::int32_t uniqueId, const Spot& spot) {
  const auto building = Acting().GetBuilding(uniqueId);
  if (!building) return {Reason::Unknown};
  // Any status except storage is accepted, so a building can also be moved during construction or
  // an upgrade.
  if (building->Status == State::Inventory) return {Reason::WrongState};
  return AreCellsFree(uniqueId, *building, spot);
}

Verdict CanStoreBuilding(std::int32_t uniqueId) {
  const auto building = Acting().GetBuilding(uniqueId);
  if (const Verdict standing = HasStatus(building, State::Normal); !standing) return standing;
  // Buildings whose row has no inventory type can't be stored at all, whatever their status.
  return Check(BuildingRows().GetBuildingData(building->BuildingId)->Inventory != BuildingRow::InventoryType::None,
               Reason::Unknown);
}

Verdict CanEnableBuilding(std::int32_t uniqueId) {
  const auto building = Acting().GetBuilding(uniqueId);
  if (const Verdict asleep = HasStatus(building, State::Disable); !asleep) return asleep;
  const auto row = BuildingRows().GetBuildingData(building->BuildingId);
  return AllOf({HasPlayerLevel(row->ActivationLevel), HasGoods(row->ActivationPriceType, row->ActivationPrice)});
}

Materials BuildingUpgradeMaterials(std::int32_t buildingId, std::int32_t level) {
  Materials materials;
  if (const auto row = BuildingRows().GetBuildingUpgrade(buildingId, level))
    for (const auto& item : row->UpgradeItems)
      if (item.Id != 0 && item.Count > 0) materials.push_back({item.Id, item.Count});
  return materials;
}

Verdict CanUpgradeBuilding(std::int32_t uniqueId, Missing missing) {
  const auto building = Acting().GetBuilding(uniqueId);
  if (const Verdict idle = HasStatus(building, State::Normal); !idle) return idle;
  const auto row = UpgradeRowOf(*building);
  // The current level's row has the costs, but the next level's row must exist too, or there is
  // nothing to upgrade to. A building at level 3 pays the costs of row 3 and needs a row 4.
  if (!row || !BuildingRows().GetBuildingUpgrade(building->BuildingId, building->Level + 1)) return {Reason::AtLimit};
  // The upgrade's own gem price is passed on to the materials check; it is 0 if the upgrade is
  // paid in another currency.
  const std::int64_t gems = row->UpgradePriceType == Currency::Gem ? std::int64_t{row->UpgradePrice} : 0;
  return AllOf({Check(row->UpgradePriceType != Currency::None, Reason::Unknown), HasPlayerLevel(row->PlayerLevelLimit),
                HasGoods(row->UpgradePriceType, row->UpgradePrice),
                HasPiggies(row->UpgradePiggyId, row->UpgradePiggyCount),
                HasMaterials(BuildingUpgradeMaterials(building->BuildingId, building->Level), missing, gems),
                HasRoomToGrow(uniqueId, *building)});
}

Verdict CanFinishBuilding(std::int32_t uniqueId, BuildingWork work) {
  const auto building = Acting().GetBuilding(uniqueId);
  const bool isUpgrade = work == BuildingWork::Upgrade;
  // The kind of work must match the status: an upgrade can't be finished as construction, or the
  // other way round.
  if (const Verdict atWork = HasStatus(building, isUpgrade ? State::Upgrading : State::Setup); !atWork) return atWork;
  const auto row = BuildingRows().GetBuildingData(building->BuildingId);
  const auto level = UpgradeRowOf(*building);
  // Construction doesn't use the level's row, so a missing one only matters for an upgrade.
  if (isUpgrade && !level) return {Reason::Unknown};
  // Price and duration must come from the same source: the level's row for an upgrade, or the
  // building's row and copy number for construction.
  const std::int32_t price =
      isUpgrade ? std::int32_t{level->CompletePrice} : row->GetCompletePrice(building->CopyNumber);
  const std::int32_t seconds = isUpgrade ? std::int32_t{level->Time} : row->GetTime(building->CopyNumber);
  const auto left = static_cast<float>(building->EndTime - Acting().Now());
  return HasGoods(Currency::Gem, ExpandMethods::GetCompletePrice(price, seconds, left,
                                                                 Acting().FinishingCostsGems(PlayerView::Work::Other)));
}

Verdict CanAddSlot(std::int32_t uniqueId) {
  const auto building = Acting().GetBuilding(uniqueId);
  const auto row = building ? UpgradeRowOf(*building) : nullptr;
  if (!row) return {Reason::Unknown};
  const SlotPricing pricing{row->SlotAddType, row->SlotAddPrice, row->SlotAddPriceValue, row->SlotCount};
  // The comparison is strict, because the check is for one more slot: with a maximum of 5, a
  // building with 4 slots passes and one with 5 doesn't. The price depends on the slots that it
  // has now.
  return AllOf({Check(building->SlotCount < row->SlotMax, Reason::AtLimit),
                HasGoods(row->SlotAddPriceType, SlotAddPrice(pricing, building->SlotCount))});
}

Verdict CanShootStar() {
  const auto bottle = Acting().GetBuilding(BuildingType::StarBottle);
  // The row belongs to the bottle's current level, and its upgrade price is the amount of
  // BottleExp that a star needs. A missing bottle gives no row and is refused before its status is
  // tested.
  const auto row = bottle ? UpgradeRowOf(*bottle) : nullptr;
  if (!row) return {Reason::Unknown};
  return AllOf({HasStatus(bottle, State::Normal), HasGoods(Currency::BottleExp, row->UpgradePrice)});
}

}  // namespace talvora::Actions
