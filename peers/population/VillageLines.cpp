/*
 * Carries out the commands that change a player's village, from buildings and stored decorations
 * to bushes. VillageCommands maps the first word of a line to a handler, which reads the other
 * words from left to right and writes to the player's record. Buildings that are added without a
 * position, or outgrow theirs, go through PlaceAnywhere. A broken rule ends in an exception, so
 * handlers return nothing.
 */
#include <algorithm>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/state/rules/checks/Room.hpp"
#include "peers/player/Village.hpp"
#include "peers/population/Lines.hpp"
#include "peers/population/VillagePlans.hpp"

namespace talvora {
namespace {

using BuildingStatus = ActingPlayer::BuildingStatus;

RowPtr<BuildingRow> RequireBuildingRow(std::int32_t buildingId) {
  auto row = BuildingRows().GetBuildingData(buildingId);
  Require(row != nullptr, "there is no such building");
  return row;
}

// The next level must have a row, but the required player level comes from the row of the current
// one: going from 3 to 4 needs a row for 4 and the PlayerLevelLimit of row 3.
bool CanLevelUp(const ActingPlayer& player, const Proto_Building& building) {
  return BuildingRows().GetBuildingUpgrade(building.BuildingId, building.Level + 1) &&
         player.Level() >= BuildingRows().GetBuildingUpgrade(building.BuildingId, building.Level)->PlayerLevelLimit;
}

// Also sets the number of slots for the level. If the building becomes too large for its position, moves it.
void SetBuildingLevel(ActingPlayer& player, Proto_Building& building, std::int32_t level) {
  const Footprint before = FootprintOf(building);
  // Lowering takes this one assignment, while raising goes through the loop so that the limit is
  // checked at each step. From 5 to 3, the minimum gives 3 and the loop doesn't run. From 2 to 4,
  // it stays 2 and the loop runs twice.
  building.Level = static_cast<std::uint8_t>(std::min<std::int32_t>(building.Level, level));
  while (building.Level < level) {
    Require(CanLevelUp(player, building), "the player's level is too low, or the building has no such level");
    IncreaseLevel(player, building);
  }
  building.SlotCount = static_cast<std::uint8_t>(RequireBuildingRow(building.BuildingId)->GetSlotCount(level));
  const Footprint now = FootprintOf(building);
  const bool hasGrown = now.Width > before.Width || now.Height > before.Height;
  if (hasGrown && !MakeVillageGrid(player.Record, building.UID).IsBuildingBuild(now))
    PlaceAnywhere(player, building.UID);
}

bool CanActivate(const ActingPlayer& player, const Proto_Building& building) {
  return player.Level() >= RequireBuildingRow(building.BuildingId)->ActivationLevel;
}

void SetStatus(Proto_Building& building, BuildingStatus status) { building.Status = ToNumber(status); }

// Reads the building, then "another", "at" with x, y and "turned", "level", "slots" and "asleep".
// All but the building are optional, but they must come in this order, because each is looked for
// once and a leftover word fails the line.
void SetBuilding(ActingPlayer& player, Words& words) {
  const auto kind = RequireBuildingRow(words.ReadRowId("building"));
  auto& buildings = player.Record.Village.BuildingList;
  const auto own = std::ranges::find_if(
      buildings, [&](const Proto_Building& each) { return each.BuildingId == kind->BuildingId && IsPlaced(each); });
  // The word must be tested first. If the player had no such building, the other order would leave
  // "another" unread.
  const bool isNew = words.SkipIf("another") || own == buildings.end();
  Require(!isNew || kind->IsBuild() == BuildingRow::BuildResult::Success, "the player can't build this");
  Proto_Building& building = isNew ? player.AddBuilding(kind->BuildingId, BuildingStatus::Normal) : *own;

  if (words.SkipIf("at")) {
    building.X = static_cast<std::int8_t>(words.ReadNumber(-128, 127));
    building.Y = static_cast<std::int8_t>(words.ReadNumber(-128, 127));
    building.Rotate = words.SkipIf("turned") ? 1 : 0;
    Require(MakeVillageGrid(player.Record, building.UID).IsBuildingBuild(FootprintOf(building)),
            "the building doesn't fit there");
  } else if (isNew) {
    PlaceAnywhere(player, building.UID);
  }
  if (const auto level = words.ReadOption("level")) SetBuildingLevel(player, building, *level);
  if (const auto slots = words.ReadOption("slots")) {
    // A new level resets the slot count, so a chosen count must be applied after it, and is
    // limited by the row of that level.
    const auto row = BuildingRows().GetBuildingUpgrade(building.BuildingId, building.Level);
    Require(row && *slots <= row->SlotMax, "the building can't have so many slots");
    building.SlotCount = static_cast<std::uint8_t>(*slots);
  }
  const bool sleeps = words.SkipIf("asleep");
  // Without "asleep", the line also wakes the building, which needs its ActivationLevel. If that
  // is 6, a player of level 4 must write "asleep", which in turn needs an Activation of 1.
  Require(sleeps ? kind->Activation == 1 : CanActivate(player, building),
          sleeps ? "this building can't be asleep" : "the player's level is too low to wake this building");
  SetStatus(building, sleeps ? BuildingStatus::Disable : BuildingStatus::Normal);
}

void RemoveBuildings(ActingPlayer& player, Words& words) {
  const auto kind = RequireBuildingRow(words.ReadRowId("building"));
  Require(kind->Buy != BuildingRow::BuyType::None, "this building can't be removed");
  std::erase_if(player.Record.Village.BuildingList, [&](const Proto_Building& building) {
    // A building that a cart refers to stays, or the cart's BuildingUID would point to nothing.
    const bool holdsCart = std::ranges::count(player.Record.Garage.Carts, building.UID, &Proto_Cart::BuildingUID) > 0;
    return building.BuildingId == kind->BuildingId && !holdsCart;
  });
}

void StoreDecorations(ActingPlayer& player, Words& words) {
  const auto kind = RequireBuildingRow(words.ReadRowId("building"));
  const Rewards::Reward decorations(RewardType::Deco, kind->BuildingId, words.ReadNumber(1));
  Require(kind->IsDeco() && Actions::HasRoomFor(decorations),
          "this isn't a decoration, or there is no room for so many");
  player.Reward(decorations);
}

// Levels up all buildings as far as the player's level allows, but to at most one level above a third of it. Without
// this limit, storages would reach their highest level, because they require no player level.
void LevelUpAll(ActingPlayer& player, Words& words) {
  Require(words.SkipIf("all"), "expected \"all\"");
  for (Proto_Building& building : player.Record.Village.BuildingList) {
    if (!IsPlaced(building) || !CanActivate(player, building)) continue;
    SetStatus(building, BuildingStatus::Normal);
    // At player level 20, a third is 6, so a building stops at level 7 at the latest. CanLevelUp
    // is asked first so that a building at its limit ends the loop instead of making
    // SetBuildingLevel throw.
    while (building.Level <= player.Level() / 3 && CanLevelUp(player, building))
      SetBuildingLevel(player, building, building.Level + 1);
  }
}

void AddMadeItems(ActingPlayer& player, Words& words) {
  const auto kind = RequireBuildingRow(words.ReadRowId("building"));
  const auto& buildings = player.Record.Village.BuildingList;
  const auto factory = std::ranges::find(buildings, kind->BuildingId, &Proto_Building::BuildingId);
  const auto item = ItemRows().GetItem(words.ReadRowId("item"));
  Require(factory != buildings.end() && item && item->GetGroupId() == kind->ItemGroupId,
          "the player has no such building, or it can't make this item");
  Proto_ItemComplete& record = player.Record.ItemMaking.ItemCompleteList.emplace_back();
  record.BuildingUID = factory->UID;
  record.ItemId = item->GetId();
  record.Amount = words.ReadNumber(1);
}

void AddTrainedBirds(ActingPlayer& player, Words& words) {
  Proto_UnitComplete& record = player.Record.UnitMaking.UnitCompleteList.emplace_back();
  record.UnitId = words.ReadRowId("unit");
  record.Amount = words.ReadNumber(1);
}

// Removes a bush, and the bushes that must be removed before it. Returns false if the player's level is too low.
bool Open(ActingPlayer& player, std::int32_t bushId) {
  auto& open = player.Record.Bushes.Bushes;
  if (std::ranges::count(open, bushId) > 0) return true;
  const auto bush = VillageRows().GetBushData(bushId);
  // The recursion runs before push_back, so a chain is opened completely or not at all. If C needs
  // B and B needs A, the levels of C, B and A are checked first, then A, B and C are added. It
  // ends with success at a bush that is already open, and with false at an id without a row.
  if (!bush || bush->BushUnlockLevel > player.Level() || !Open(player, bush->BushUnlockBefore)) return false;
  open.push_back(static_cast<std::uint16_t>(bushId));
  return true;
}

void OpenBushes(ActingPlayer& player, Words& words) {
  // With "all", the result of Open is ignored, so bushes beyond the player's level stay closed. A
  // bush named on the line must open, or the line fails.
  if (words.SkipIf("all")) {
    for (const auto& map : MapRows().GetMapList())
      for (const auto& bush : VillageRows().GetBushDatas(map->GetId())) Open(player, bush->BushId);
  }
  while (!words.AtEnd()) Require(Open(player, words.ReadRowId("bush")), "the player's level is too low");
}

}  // namespace

const Lines& VillageCommands() {
  static const Lines lines{{"building", SetBuilding}, {"without", RemoveBuildings}, {"stored", StoreDecorations},
                           {"grow", LevelUpAll},      {"made", AddMadeItems},       {"trained", AddTrainedBirds},
                           {"open", OpenBushes}};
  return lines;
}

}  // namespace talvora
