/*
 * Holds the buildings of the player's village and of a visited friend's village, and answers
 * questions about them. Each village files the same shared buildings in three lists: all, by
 * building id and by type. Village::Add keeps these in step, so buildings must enter through it.
 * Numbers among buildings of the same kind are assigned after a whole set has been loaded. A flag
 * decides which village the display functions see, while counts, storage and new ids use the
 * player's own.
 */
#include "client/state/village/BuildingState.hpp"

#include <algorithm>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/protocol/messages/records/Players.hpp"
#include "client/protocol/messages/records/Village.hpp"
#include "client/state/rules/Numbering.hpp"
#include "client/state/rules/checks/Room.hpp"
#include "engine/app/App.hpp"

namespace talvora {

using Building = BuildingState::Building;

namespace {

std::int32_t IdOf(const BuildingState::BuildingPtr& building) { return building->UniqueId; }

// Buildings without a row are filed under None, so they still appear in the village.
BuildingType TypeOf(const Building& building) {
  const auto& row = building.MasterDataBuilding();
  return row ? row->Type : BuildingType::None;
}

// Other buildings are skipped by SetBuildIndexes and keep the BuildIndex they were created with.
bool HasCopyNumber(const Building& building) {
  const auto& row = building.MasterDataBuilding();
  return row && row->AddTypes == BuildingRow::AddType::BuildingAdd;
}

std::int32_t CountIf(const BuildingState::BuildingList& buildings, const auto& fits) {
  return static_cast<std::int32_t>(
      std::count_if(buildings.begin(), buildings.end(), [&](const auto& building) { return fits(*building); }));
}

bool IsStored(const Building& building) { return building.Status == Building::State::Inventory; }

}  // namespace

void BuildingState::Village::Add(BuildingPtr building) {
  ById[building->BuildingId].push_back(building);
  ByType[TypeOf(*building)].push_back(building);
  // The pointer is moved only here, because the lines above still need it.
  All.push_back(std::move(building));
}

// Sets BuildIndex for the buildings whose prices and times depend on it.
void BuildingState::Village::SetBuildIndexes() const {
  for (const auto& building : All)
    if (HasCopyNumber(*building))
      building->BuildIndex = BuildIndexOf(building->UniqueId, ById.Get(building->BuildingId), IdOf);
}

// The result is a plain pointer that doesn't keep the building alive.
Building* BuildingState::Village::Find(std::int32_t uniqueId) const {
  const auto building = std::ranges::find(All, uniqueId, IdOf);
  return building == All.end() ? nullptr : building->get();
}

Building* BuildingState::Village::First(BuildingType type) const {
  const BuildingList& buildings = ByType.Get(type);
  return buildings.empty() ? nullptr : buildings.front().get();
}

// Also ends a visit, so that the display functions don't keep showing the friend's village after a
// reset.
void BuildingState::ResetBuildings() {
  own_ = {};
  RestoreMyVillageBuildingDatas();
}

// Adds to the buildings already present instead of replacing them, so call ResetBuildings first
// for a fresh start. The numbers are set after the loop because each depends on the other
// buildings of its kind.
void BuildingState::SetBuildingData(const std::vector<Proto_Building>& records) {
  for (const Proto_Building& record : records) AddBuildingData(std::make_shared<Building>(record));
  own_.SetBuildIndexes();
}

// An existing building wins over a new one with the same id. BuildIndex isn't set here, so a
// single building must bring its own, as those from CreateBuilding do.
void BuildingState::AddBuildingData(BuildingPtr building) {
  if (building && !GetOwnBuilding(building->UniqueId)) own_.Add(std::move(building));
}

BuildingState::BuildingPtr BuildingState::CreateBuilding(std::int32_t buildingId, std::int32_t level,
                                                         Building::State status, Building::Rotate angle, std::int32_t x,
                                                         std::int32_t y) const {
  // A stored building keeps its level, state and angle, and the arguments for these are ignored.
  // It is the village's own object, so its position changes at once, and adding it again has no
  // effect.
  if (auto stored = GetBuildingInventory(buildingId)) {
    stored->SetPosition(x, y);
    return stored;
  }
  if (!BuildingRows().GetBuildingData(buildingId)) return nullptr;
  // The id is worked out from the buildings in the village and isn't reserved. Add the new
  // building before creating another one.
  const std::int32_t uniqueId = MakeBuildingUniqueId();
  return std::make_shared<Building>(uniqueId, buildingId, level, status, angle, x, y,
                                    GetBuildingBuildIndex(buildingId, uniqueId));
}

bool BuildingState::AddDecoInvetory(std::int32_t uniqueId, std::int32_t buildingId, std::int32_t count) {
  // Room is checked for the whole count before anything is added, so a refusal leaves the village
  // unchanged.
  if (!IsAddInventory(buildingId, count)) return false;
  // With a first id of 50 and a count of 3, the ids are 50, 51 and 52. Each building is added
  // before the next number is worked out, so later copies take the earlier ones into account.
  for (std::int32_t id = uniqueId; id < uniqueId + count; ++id)
    AddBuildingData(std::make_shared<Building>(id, buildingId, 1, Building::State::Inventory, Building::Rotate::Rotate0,
                                               0, 0, GetBuildingBuildIndex(buildingId, id)));
  return true;
}

bool BuildingState::IsAddInventory(std::int32_t buildingId, std::int32_t count) const {
  return static_cast<bool>(Actions::HasRoomFor({RewardType::Deco, buildingId, count}));
}

std::int32_t BuildingState::MakeBuildingUniqueId() const { return NextUniqueId(own_.All, IdOf); }

// The building needn't be in the village yet: CreateBuilding asks for the number of one that is
// still to be added.
std::int32_t BuildingState::GetBuildingBuildIndex(std::int32_t buildingId, std::int32_t uniqueId) const {
  return BuildIndexOf(uniqueId, GetOwnBuildings(buildingId), IdOf);
}

// Shows most of a friend's buildings as busy, because their real state isn't known.
void BuildingState::SetFriendBuildingData(const std::vector<Proto_FriendBuilding>& records) {
  constexpr std::int64_t IdlePercent = 30;
  Random& random = App::current().random();
  friend_ = {};
  for (const Proto_FriendBuilding& record : records) {
    const auto building = std::make_shared<Building>(record);
    friend_.Add(building);
    // A draw of 29 leaves the building idle with 0 jobs, and a draw of 30 gives it 1.
    building->SetProcessCount(random.range(std::int64_t{0}, std::int64_t{100}) >= IdlePercent ? 1 : 0);
  }
  friend_.SetBuildIndexes();
  // On a first visit, Shown() switches to the friend's village only now, when its lists and
  // numbers are complete.
  isVisiting_ = true;
}

void BuildingState::RestoreMyVillageBuildingDatas() {
  friend_ = {};
  isVisiting_ = false;
}

RowPtr<BuildingUpgradeRow> BuildingState::GetOwnUpgrade(BuildingType type) const {
  const Building* building = GetOwnBuilding(type);
  return building ? building->MasterDataBuildingUpgrade() : nullptr;
}

std::int32_t BuildingState::GetBuildingCountWithBuildingType(BuildingType type) const {
  return static_cast<std::int32_t>(own_.ByType.Get(type).size());
}

// One finished building is enough, even if others of the type are still under construction. Stored
// ones count too.
bool BuildingState::IsCompleteBuild(BuildingType type) const {
  return CountIf(own_.ByType.Get(type), [](const Building& building) { return building.IsBuildCompleteStatus(); }) > 0;
}

std::int32_t BuildingState::GetBuildingCount(std::int32_t buildingId) const {
  return static_cast<std::int32_t>(GetOwnBuildings(buildingId).size());
}

std::int32_t BuildingState::GetBuildingInventoryCount(std::int32_t buildingId) const {
  return CountIf(GetOwnBuildings(buildingId), IsStored);
}

std::int32_t BuildingState::GetBuildingMapCount(std::int32_t buildingId) const {
  // Buildings under construction are included: 5 owned buildings with 2 in storage give 3.
  return GetBuildingCount(buildingId) - GetBuildingInventoryCount(buildingId);
}

// Picks the stored building that was added first, and shares ownership with the caller.
BuildingState::BuildingPtr BuildingState::GetBuildingInventory(std::int32_t buildingId) const {
  const BuildingList& buildings = GetOwnBuildings(buildingId);
  const auto stored =
      std::find_if(buildings.begin(), buildings.end(), [](const auto& building) { return IsStored(*building); });
  return stored == buildings.end() ? nullptr : *stored;
}

std::int32_t BuildingState::GetMaxBuildingLevelByID(std::int32_t buildingId) const {
  std::int32_t highest = 0;
  for (const auto& building : GetOwnBuildings(buildingId)) highest = std::max(highest, building->Level);
  return highest;
}

Building* BuildingState::GetUniqueBuildingData(BuildingType type, ItemGroupKind groupId,
                                               bool useMyVillageBuildingData) const {
  // Type and group select one row, and the search then uses that row's id. Buildings of the same
  // type from another group therefore don't count as duplicates.
  const auto row = BuildingRows().GetBuildingData(type, groupId);
  if (!row) return nullptr;
  const BuildingList& buildings = (useMyVillageBuildingData ? own_ : Shown()).ById.Get(row->BuildingId);
  // With several copies, the shown village has no unique building, so the result is null. The
  // player's own village accepts the first copy.
  if (buildings.empty() || (buildings.size() > 1 && !useMyVillageBuildingData)) return nullptr;
  return buildings.front().get();
}

}  // namespace talvora
