/*
 * Derives placement data from a player's stored buildings and applies the effects of a level gain.
 * The grid is built anew from the record on each call, so changes made to the record afterwards
 * need a new grid.
 */
#include "peers/player/Village.hpp"

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"

namespace talvora {

bool IsPlaced(const Proto_Building& building) {
  return ActingPlayer::BuildingStatus{building.Status} != ActingPlayer::BuildingStatus::Inventory;
}

Footprint FootprintOf(const Proto_Building& building) {
  const bool isUpgrading = ActingPlayer::BuildingStatus{building.Status} == ActingPlayer::BuildingStatus::Upgrading;
  return FootprintOf(building.BuildingId, building.Level, isUpgrading,
                     {building.X, building.Y, BuildingRotation{building.Rotate}});
}

VillageGrid MakeVillageGrid(const PlayerRecord& record, std::int32_t without) {
  const auto layout = RequireRow(VillageRows().MyVillageData(), "the game data has no village");
  VillageGrid grid(*layout);
  // The grid starts with the bushes of the layout, and the record lists those to take away. Ids of
  // bushes outside this village are skipped.
  for (const std::uint16_t bush : record.Bushes.Bushes)
    if (VillageRows().IsBushMyVillage(bush)) grid.RemoveBush(bush);
  for (const Proto_Building& building : record.Village.BuildingList) {
    if (IsPlaced(building) && building.UID != without)
      grid.MarkBuilding(FootprintOf(building), building.BuildingId, building.UID);
  }
  for (const Proto_BushItemBox& box : record.Village.BushItemBoxList)
    grid.MarkBushItemBox({box.X, box.Y}, box.BushItemBoxId, box.UID);
  return grid;
}

void IncreaseLevel(ActingPlayer& player, Proto_Building& building) {
  ++building.Level;
  // Compares addresses, so the caller must pass the building inside the player's record, not a
  // copy. The level is raised before this, because the rows below are looked up by the new level.
  if (&building != player.FindBuilding(BuildingType::BirdCamp)) return;
  for (const auto& bird : UnitRows().GetUnitUpgradeByBuildingLevel(building.Level))
    if (bird->GetLevel() == 1) player.Unit(bird->GetId());
}

}  // namespace talvora
