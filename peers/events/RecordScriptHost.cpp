/*
 * Answers the questions of scripts from the player's record and carries out their changes. Events
 * are loaded into a list of the host's own and reach the record again in Store, while changes to
 * items and rewards go to the player at once. Most lookups search the record's lists from the
 * front, and a missing entry gives a neutral answer such as a count of 0 or level 1.
 */
#include "peers/events/RecordScriptHost.hpp"

#include <algorithm>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"

namespace talvora {
namespace {

// Keeps the order of the records and any duplicates.
template <class Records, class Field>
std::vector<std::int32_t> ColumnOf(const Records& records, Field field) {
  std::vector<std::int32_t> column;
  for (const auto& record : records) column.push_back(record.*field);
  return column;
}

// Returns 1 if there is no record with this id, and also raises a stored level of 0 to 1, so
// callers never see a level below 1.
template <class Records, class Key, class Level>
std::int32_t FindLevel(const Records& records, Key key, std::int32_t id, Level level) {
  const auto found = std::ranges::find(records, id, key);
  return found == records.end() ? 1 : std::max<std::int32_t>((*found).*level, 1);
}

}  // namespace

// Each host loads its own list. If two hosts exist for one player, the one that stores last
// replaces the events that the other has stored.
RecordScriptHost::RecordScriptHost(ActingPlayer& player) : Player(player) {
  events_.Globals = player.Record.Events.GlobalVariables;
  events_.Overwrite(player.Record.Events.Events);
  events_.Init();
}

void RecordScriptHost::Store() {
  // Must come before ToRecord, so that events marked for removal don't get into the record.
  events_.RemoveMarked();
  Player.Record.Events.GlobalVariables = events_.Globals;
  Player.Record.Events.Events = events_.ToRecord();
}

// An action without an entry in the history has never been counted, so it gives 0.
std::int64_t RecordScriptHost::ActionCount(ActionTypes type, std::int32_t key) {
  for (const auto& action : Player.Record.Events.ActionHistory.Actions)
    if (ActionTypes{action.ActionType} == type && action.Param1 == key) return action.Param2;
  return 0;
}

double RecordScriptHost::DriverSkillCooldown() {
  // The cast comes before the division to keep fractions of a second: 1500 milliseconds left give
  // 1.5. A time in the past gives 0 instead of a negative number.
  return std::max(static_cast<double>(Player.Record.User.DriverSkill_RegenTime - UnixMilliseconds()) / 1000, 0.0);
}

std::int64_t RecordScriptHost::HeldCount(ScriptInventory inventory, std::int32_t id) {
  if (inventory == ScriptInventory::Piggies) return Player.GetPiggyCount(id);
  // Materials, products and other items share one count by item id.
  return inventory == ScriptInventory::Birds ? Player.GetUnitCount(id) : Player.GetItemCount(id);
}

// Leaves out the growing piggies, which CountGrowingPiggies reports separately.
std::vector<Proto_Piggy> RecordScriptHost::AllPiggies() const {
  const PiggyDataResponse& piggies = Player.Record.Piggies;
  std::vector<Proto_Piggy> all;
  for (const auto* kind : {&piggies.BabyList, &piggies.CollectList, &piggies.MakeList})
    all.insert(all.end(), kind->begin(), kind->end());
  return all;
}

std::vector<std::int32_t> RecordScriptHost::HeldIds(ScriptInventory inventory) {
  const InventoryDataResponse& items = Player.Record.Inventory;
  if (inventory == ScriptInventory::Materials) return ColumnOf(items.MaterialList, &Proto_UserInventoryItem::Id);
  if (inventory == ScriptInventory::Products) return ColumnOf(items.ProductList, &Proto_UserInventoryItem::Id);
  if (inventory == ScriptInventory::Items) return ColumnOf(items.ItemList, &Proto_UserInventoryItem::Id);
  if (inventory == ScriptInventory::Birds) {
    // Use the same order as the client: first the birds in the player's record, then all others.
    std::vector<std::int32_t> kinds = ColumnOf(Player.Record.Units.UnitList, &Proto_Unit::UnitId);
    for (const auto& unit : UnitRows().GetUnitList())
      if (std::ranges::count(kinds, unit->GetId()) == 0) kinds.push_back(unit->GetId());
    return kinds;
  }
  // An id appears once per piggy, so it's repeated if several piggies share it. Sorting makes the
  // order independent of which list a piggy is in.
  std::vector<std::int32_t> ids = ColumnOf(AllPiggies(), &Proto_Piggy::PiggyId);
  std::ranges::sort(ids);
  return ids;
}

// Without the building there is no room, so the capacity is 0. For piggies, three abilities of the
// row add up: 10, 5 and 5 give 20.
std::int64_t RecordScriptHost::Capacity(ScriptInventory inventory) {
  const auto store = Player.FindUpgradeRow(inventory == ScriptInventory::Materials  ? BuildingType::MaterialStorage
                                           : inventory == ScriptInventory::Products ? BuildingType::ItemStorage
                                           : inventory == ScriptInventory::Piggies  ? BuildingType::PiggyCamp
                                                                                    : BuildingType::BirdCamp);
  if (!store) return 0;
  const std::int64_t places = store->Ability01;
  return inventory == ScriptInventory::Piggies ? places + store->Ability02 + store->Ability03 : places;
}

RecordScriptHost::Counts RecordScriptHost::Cargo(std::int16_t cartId, ScriptInventory inventory) {
  using LoadedType = ActingPlayer::LoadedType;
  // Materials, products and items travel in the same hold, so asking for any of them returns all
  // items on the cart.
  const LoadedType hold = inventory == ScriptInventory::Piggies ? LoadedType::Piggy
                          : inventory == ScriptInventory::Birds ? LoadedType::Unit
                                                                : LoadedType::Item;
  Counts cargo;
  for (const Proto_CartLoaded& each : Player.Record.Garage.Loadeds)
    if (each.Game_CartId == cartId && LoadedType{each.LoadedType} == hold) cargo[each.Master_LoadedId] = each.Amount;
  return cargo;
}

std::int32_t RecordScriptHost::BirdLevel(std::int32_t unitId) {
  return FindLevel(Player.Record.Units.UnitList, &Proto_Unit::UnitId, unitId, &Proto_Unit::Level);
}

std::int32_t RecordScriptHost::BirdSkillLevel(std::int32_t unitId) {
  return FindLevel(Player.Record.Units.UnitList, &Proto_Unit::UnitId, unitId, &Proto_Unit::SkillLevel);
}

// If several piggies share the id, the first one counts, in the order of the lists in AllPiggies.
// A growing piggy isn't found and gives level 1.
std::int32_t RecordScriptHost::PiggyLevel(std::int32_t piggyId) {
  return FindLevel(AllPiggies(), &Proto_Piggy::PiggyId, piggyId, &Proto_Piggy::Level);
}

std::vector<RecordScriptHost::Building> RecordScriptHost::Buildings() {
  using Status = ActingPlayer::BuildingStatus;
  std::vector<Building> buildings;
  for (const Proto_Building& each : Player.Record.Village.BuildingList) {
    const Status status{each.Status};
    // Buildings in any other status are still listed, but with the flag set to false.
    buildings.push_back({each.BuildingId, each.Level, status == Status::Normal || status == Status::Inventory});
  }
  return buildings;
}

// These are the ids of table rows, not the ids that Cargo expects. Two carts of the same kind give
// the same id twice.
std::vector<std::int32_t> RecordScriptHost::CartRowIds() {
  return ColumnOf(Player.Record.Garage.Carts, &Proto_Cart::Master_CartId);
}

void RecordScriptHost::RemoveItem(std::int32_t itemId, std::int64_t count) {
  // Take no more than the player has: removing 5 of 3 items removes 3.
  Player.RemoveItem(itemId, std::min(count, Player.GetItemCount(itemId)));
}

void RecordScriptHost::GiveReward(const Rewards::Reward& reward) { Player.RewardAtLocation(reward); }

}  // namespace talvora
