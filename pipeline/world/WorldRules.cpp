/*
 * Checks the finished tables for contradictions that can't be seen in a single cell, such as
 * materials that open too late, trades that create gold or chains that never end. The checks first
 * collect ids, levels or prices in sets and maps, then go through the rows again and report each
 * problem at the row's location. They don't change the tables, and they continue after a mistake.
 * checkRules covers the tables alone, while the checks of map layouts and of the first village
 * compare other sources with the tables.
 */
#include "pipeline/world/WorldRules.hpp"

#include <algorithm>
#include <limits>
#include <map>
#include <set>

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/protocol/messages/masterdata/Carts.hpp"
#include "client/protocol/messages/masterdata/Items.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Market.hpp"
#include "client/protocol/messages/masterdata/Monsters.hpp"
#include "client/protocol/messages/masterdata/Players.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"
#include "client/state/rules/VillageGrid.hpp"

namespace talvora {
namespace {

// Checks that players can get the required materials when a recipe or an upgrade becomes available.
class LevelOrder {
 public:
  // If an item id has no row, looking it up in this map later gives level 0, so such an item
  // counts as open from the start.
  LevelOrder(const WorldTables& tables, Mistakes& mistakes) : tables_(tables), mistakes_(mistakes) {
    for (const Master_Item& item : tables.rows<Master_Items>()) itemLevels_[item.ItemId] = item.ItemLevelLimit;
  }

  void check() {
    checkRecipes();
    checkGathering();
    for (const auto& [upgrade, place] : tables_.rowsWithLocations<Master_BuildingUpgrades>()) {
      for (const int item :
           {upgrade.UpgradeItem01, upgrade.UpgradeItem02, upgrade.UpgradeItem03, upgrade.UpgradeItem04}) {
        checkItemLevel(place, item, upgrade.PlayerLevel);
      }
    }
    // The items in a cart's row pay for the step to the next row, so they are compared with the
    // next row's level. If two rows unlock at levels 5 and 12, the items in the first must open by
    // level 12. This relies on the order of the rows. The last row has no next one and is skipped,
    // and `row + 1` keeps the condition correct for an empty table.
    const auto carts = tables_.rowsWithLocations<Master_Carts>();
    for (std::size_t row = 0; row + 1 < carts.size(); ++row) {
      const auto& [cart, place] = carts[row];
      for (const int item : {cart.UpgradeItem01, cart.UpgradeItem02, cart.UpgradeItem03}) {
        checkItemLevel(place, item, carts[row + 1].first.UnlockLevel);
      }
    }
  }

 private:
  // An item must not open before its materials, nor before its factory can reach the level that
  // makes it.
  void checkRecipes() {
    for (const auto& [item, place] : tables_.rowsWithLocations<Master_Items>()) {
      if (item.Material == 0) continue;
      for (const int material :
           {item.MaterialItemId01, item.MaterialItemId02, item.MaterialItemId03, item.MaterialItemId04}) {
        checkItemLevel(place, material, item.ItemLevelLimit);
      }
      const int opened = playerLevelForFactory(item.ItemGroupId, item.BuildingLevel);
      if (opened > item.ItemLevelLimit) {
        mistakes_.add(place, "is made in a factory that only opens at level " + std::to_string(opened));
      }
    }
  }

  // Returns the player level that is required to upgrade an item group's factory to `factoryLevel`.
  int playerLevelForFactory(int itemGroup, int factoryLevel) const {
    for (const Master_Building& building : tables_.rows<Master_Buildings>()) {
      if (building.ItemGroupId != itemGroup) continue;
      // An upgrade row with BuildingLevel 1 leads to level 2, so only rows below `factoryLevel`
      // are needed. For example, a factory opens at player level 4, and its rows for levels 1 and
      // 2 require 6 and 9. Then factory level 3 requires player level 9.
      int level = building.PlayerLevel;
      for (const Master_BuildingUpgrade& upgrade : tables_.rows<Master_BuildingUpgrades>()) {
        if (upgrade.BuildingId == building.BuildingId && upgrade.BuildingLevel < factoryLevel) {
          level = std::max(level, upgrade.PlayerLevel);
        }
      }
      // The first building of the item group decides. Later ones aren't considered.
      return level;
    }
    // No building makes this item group. The highest possible number makes checkRecipes report the
    // item.
    return std::numeric_limits<int>::max();
  }

  // Finds the lowest level at which each gathered item can be found, and compares it with the
  // level at which the item opens.
  void checkGathering() {
    std::map<int, int> mapLevels;
    for (const Master_WorldMap& map : tables_.rows<Master_WorldMaps>()) mapLevels[map.MapId] = map.MapOpenLevel;
    std::map<int, int> gathered;
    for (const Master_MapResourceObject& resource : tables_.rows<Master_MapResourceObjects>()) {
      const int level = mapLevels[resource.MapId];
      // The first map sets the level, and further maps can only lower it. An item on maps that
      // open at levels 7 and 3 can be found from level 3.
      const auto [entry, added] = gathered.emplace(resource.ItemId_Normal, level);
      if (!added) entry->second = std::min(entry->second, level);
    }
    for (const auto& [item, level] : gathered) {
      // An item that opens at level 5 but is first found at level 8 is reported. The same level is
      // fine. The location is just the start of the table, because several rows can contribute to
      // the result.
      if (itemLevels_[item] < level) {
        mistakes_.add({"tables/resource.txt", 1}, "item " + std::to_string(item) + " can't be found before level " +
                                                      std::to_string(level) + ", but opens earlier");
      }
    }
  }

  // An item id of 0 is an empty slot. An item that opens at level 10 is reported for level 8, but
  // not for level 10.
  void checkItemLevel(const SourceLocation& place, int item, int level) {
    if (item == 0 || itemLevels_[item] <= level) return;
    mistakes_.add(place, "needs item " + std::to_string(item) + ", which opens at level " +
                             std::to_string(itemLevels_[item]) + ", not " + std::to_string(level));
  }

  const WorldTables& tables_;
  Mistakes& mistakes_;
  // Maps item ids to the levels at which the items open. Reading with [] adds missing ids, so
  // methods that use it can't be const.
  std::map<int, int> itemLevels_;
};

// Checks that there is a map with work for each gatherer that a baby piggy can grow into.
void checkGatherers(const WorldTables& tables, Mistakes& mistakes) {
  // `gathered` contains the item groups that maps offer, `idle` the collecting piggies whose group
  // isn't among them, and `lessons` the drops that piggies refer to. A drop is only a mistake if
  // it is one of these lessons and gives an idle piggy. `gathered` must be complete before the
  // piggies are read.
  std::set<int> gathered, idle, lessons;
  for (const auto& resource : tables.rows<Master_MapResourceObjects>()) gathered.insert(resource.ItemGroupId);
  for (const Master_PiggyData& piggy : tables.rows<Master_PiggyDatas>()) {
    lessons.insert(piggy.DropId01);
    if (PiggyType{piggy.PiggyType} == PiggyType::COLLECT && !gathered.contains(piggy.ItemGroupId))
      idle.insert(piggy.PiggyId);
  }
  for (const auto& [drop, place] : tables.rowsWithLocations<Master_MonsterGroupDrops>()) {
    const bool isPiggy = RewardType{drop.RewardType01} == RewardType::Piggy;
    if (isPiggy && lessons.contains(drop.DropId) && idle.contains(drop.RewardId01))
      mistakes.add(place, "this piggy can't work on any map");
  }
}

// Checks that the level ranges of a monster group's rows don't overlap, because the client stores one row per level.
void checkMonsterGroups(const WorldTables& tables, Mistakes& mistakes) {
  std::set<std::pair<int, int>> groupLevels;
  for (const auto& [group, place] : tables.rowsWithLocations<Master_MonsterGroups>()) {
    // Each level in the range, including both ends, is claimed for the group. After a row for
    // levels 1 to 10, a row for 10 to 20 fails at level 10. The loop stops there, so a row is
    // reported once and not for each shared level.
    for (int level = group.UserLvMin; level <= group.UserLvMax; ++level) {
      if (groupLevels.emplace(group.MonsterGroupId, level).second) continue;
      mistakes.add(place, "there is already a row for level " + std::to_string(level));
      break;
    }
  }
}

// An item group can have one piggy. The first row with a group is accepted, and each later one is
// reported.
void checkPiggies(const WorldTables& tables, Mistakes& mistakes) {
  std::set<int> trades;
  for (const auto& [piggy, place] : tables.rowsWithLocations<Master_PiggyDatas>())
    if (!trades.insert(piggy.ItemGroupId).second) mistakes.add(place, "another piggy works for this item group");
}

// Checks that no bushes wait for each other. BushUnlockBefore is the bush that must be cleared first.
void checkBushes(const WorldTables& tables, Mistakes& mistakes) {
  // Maps each bush to the one before it, where 0 means that it doesn't have to wait.
  std::map<int, int> before;
  for (const Master_Bush& bush : tables.rows<Master_Bushes>()) before[bush.BushId] = bush.BushUnlockBefore;
  for (const auto& [bush, place] : tables.rowsWithLocations<Master_Bushes>()) {
    int id = bush.BushId;
    // A chain without a loop visits each bush at most once, so it reaches 0 within this number of
    // steps. If bush 3 waits for 2, 2 for 1, and 1 for nothing, `id` is 0 after three steps. If 1
    // and 2 wait for each other, it never becomes 0, and the limit ends the search. A bush without
    // a row gives 0 and also ends the chain.
    for (std::size_t steps = 0; id != 0 && steps <= before.size(); ++steps) id = before[id];
    if (id != 0) mistakes.add(place, "can only be cleared after itself");
  }
}

// Checks that the other tables contain the rows that a building's own columns call for: an unlock
// row if it can be bought, a first upgrade if it can be upgraded, and prices for further copies.
void checkBuildings(const WorldTables& tables, Mistakes& mistakes) {
  std::set<int> unlocked;
  for (const Master_UnlockData& unlock : tables.rows<Master_UnlockDatas>()) unlocked.insert(unlock.Index);
  // `levels` contains pairs of a building and a level. `prices` contains pairs of a building and the number that the
  // player will own after buying it.
  std::set<std::pair<int, int>> levels, prices;
  for (const Master_BuildingUpgrade& row : tables.rows<Master_BuildingUpgrades>())
    levels.emplace(row.BuildingId, row.BuildingLevel);
  for (const Master_BuildingAdd& row : tables.rows<Master_BuildingAdds>()) prices.emplace(row.BuildingId, row.AddCount);
  for (const auto& [building, place] : tables.rowsWithLocations<Master_Buildings>()) {
    const int id = building.BuildingId;
    if (building.Buy != 0 && !unlocked.contains(id)) mistakes.add(place, "unlockdata doesn't contain it");
    if (building.Upgrade != 0 && !levels.contains({id, 1})) mistakes.add(place, "buildingupgrade has no level 1");
    // The first copy needs no row in buildingadd, so the count starts at 2. With a MaxCount of 3,
    // there must be prices for copies 2 and 3. An AddType of 0 skips the loop.
    for (int copy = 2; building.AddType != 0 && copy <= building.MaxCount; ++copy) {
      if (!prices.contains({id, copy}))
        mistakes.add(place, "buildingadd has no price for copy " + std::to_string(copy));
    }
  }
}

// Checks that players can't make a profit by just buying, upgrading and selling things.
class Profits {
 public:
  Profits(const WorldTables& tables, Mistakes& mistakes) : tables_(tables), mistakes_(mistakes) {
    // Prices are what the player gets for selling an item. An id without a row is worth 0 when it
    // is looked up later.
    for (const Master_Item& item : tables.rows<Master_Items>()) prices_[item.ItemId] = item.Price_Sell;
  }

  void check() {
    checkGoods();
    checkOffers();
    checkCarts();
  }

 private:
  using Goods = std::initializer_list<std::pair<int, int>>;  // pairs of an item id and a count

  // Adds up what the goods would bring if they were sold. Empty slots with a count of 0 add
  // nothing. `goods` only refers to a temporary list, so it must not be kept after the call.
  int totalPriceOf(Goods goods) {
    int gold = 0;
    for (const auto& [item, count] : goods) gold += count * prices_[item];
    return gold;
  }

  // Making an item must not lose value. Two parts at 30 and one at 15 are worth 75, so a price of
  // 75 is accepted and 74 is reported. Items without parts are compared with 0.
  void checkGoods() {
    for (const auto& [item, place] : tables_.rowsWithLocations<Master_Items>()) {
      const int parts = totalPriceOf({{item.MaterialItemId01, item.MaterialCount01},
                                      {item.MaterialItemId02, item.MaterialCount02},
                                      {item.MaterialItemId03, item.MaterialCount03},
                                      {item.MaterialItemId04, item.MaterialCount04}});
      if (item.Price_Sell < parts) mistakes_.add(place, "is worth less than its parts");
    }
  }

  void checkOffers() {
    std::map<int, int> standPrices;
    for (const Master_Item& item : tables_.rows<Master_Items>()) standPrices[item.ItemId] = item.StandPrice_Max;
    for (const auto& [offer, place] : tables_.rowsWithLocations<Master_Shops>()) {
      // Only offers that give items for gold can be compared with stand prices.
      const bool sellsItem =
          Currency{offer.PriceType} == Currency::Gold && RewardType{offer.RewardType} == RewardType::Item;
      // The highest stand price counts. Ten items for 500 gold are fine if a stand pays up to 50
      // for each, but at 51 they would bring 510. Equal amounts are allowed.
      if (sellsItem && offer.Price < offer.RewardCount * standPrices[offer.RewardId])
        mistakes_.add(place, "sells for more at a stand than it costs here");
    }
  }

  // Checks that a cart never sells for more than the player has paid for it, including all upgrades.
  void checkCarts() {
    // The sum is carried from row to row, so a cart's rows must follow each other in the order of
    // their levels, starting with level 1, which resets it.
    int spent = 0;
    for (const auto& [cart, place] : tables_.rowsWithLocations<Master_Carts>()) {
      if (cart.CartLevel == 1) spent = cart.Price_Buy;
      if (cart.Price_Sell > spent)
        mistakes_.add(place, "sells for more than the " + std::to_string(spent) + " that it costs");
      // The row's upgrade leads to the next level, so its cost is added after the row's own check.
      // A cart that costs 1000, with an upgrade for 200 gold and items worth 300, may sell for up
      // to 1000 at level 1 and 1500 at level 2.
      spent += cart.UpgradeGold + totalPriceOf({{cart.UpgradeItem01, cart.UpgradeItem01_Count},
                                                {cart.UpgradeItem02, cart.UpgradeItem02_Count},
                                                {cart.UpgradeItem03, cart.UpgradeItem03_Count},
                                                {cart.UpgradeItem04, cart.UpgradeItem04_Count}});
    }
  }

  const WorldTables& tables_;
  Mistakes& mistakes_;
  std::map<int, int> prices_;
};

// Checks that there is a row for each player level, because the server needs all of them.
void checkPlayerLevels(const WorldTables& tables, Mistakes& mistakes) {
  const auto& settings = tables.rows<Master_PlayerSettings>();
  if (settings.empty()) mistakes.add({"tables/playersetting.txt", 1}, "the table has no rows");
  // The first row of the settings determines the highest level. Without a row it is 0, so the loop
  // below doesn't run and just the empty table is reported. Rows above the highest level are
  // ignored.
  const int highest = settings.empty() ? 0 : settings.front().SettingUserLevel;
  std::set<int> levels;
  for (const Master_PlayerLevel& level : tables.rows<Master_PlayerLevels>()) levels.insert(level.Level);
  for (int level = 1; level <= highest; ++level) {
    if (!levels.contains(level))
      mistakes.add({"tables/playerlevel.txt", 1}, "there is no row for level " + std::to_string(level));
  }
}

void checkNotices(const WorldTables& tables, Mistakes& mistakes) {
  constexpr int Languages = 5;
  for (const auto& [notice, place] : tables.rowsWithLocations<Master_Notices>()) {
    // The texts are separated by bars, so five texts have four bars, as in "a|b|c|d|e". Only the
    // bars are counted. An empty text between two of them isn't noticed, and a text can't contain
    // a bar itself.
    if (std::ranges::count(notice.Notice, '|') != Languages - 1)
      mistakes.add(place, "needs a text in each of the five languages");
  }
}

}  // namespace

// Runs all checks that need nothing but the tables.
void checkRules(const WorldTables& tables, Mistakes& mistakes) {
  LevelOrder(tables, mistakes).check();
  Profits(tables, mistakes).check();
  // The list holds function pointers, so a new check must have the same parameters and must be
  // added here to run.
  for (const auto check : {checkGatherers, checkMonsterGroups, checkPiggies, checkBushes, checkBuildings,
                           checkPlayerLevels, checkNotices}) {
    check(tables, mistakes);
  }
}

// Each layout is checked on its own. The sets start empty for each map, so the same character can
// be on two different maps.
void checkLayouts(const std::vector<MapLayout>& layouts, const WorldTables& tables, Mistakes& mistakes) {
  const auto& resources = tables.rows<Master_MapResourceObjects>();
  for (const MapLayout& layout : layouts) {
    const SourceLocation place{"maps/" + layout.Name + ".txt", 1};
    std::set<std::int64_t> ids;
    std::set<int> characters;
    for (const ObjectInfo& object : layout.Objects) {
      // Objects with the id 0 aren't compared with each other.
      if (object.UniqueId != 0 && !ids.insert(object.UniqueId).second) {
        mistakes.add(place, "there are two objects at the position of " + object.Name);
      }
      if (object.Type == MapObjectType::NPC_QUEST && !characters.insert(object.MasterId).second) {
        mistakes.add(place, object.Name + " is on the map twice");
      }
      // The row must match both the map and the resource. A row for the same resource on another
      // map isn't enough.
      const bool gathered = std::any_of(resources.begin(), resources.end(), [&](const Master_MapResourceObject& row) {
        return row.MapId == layout.MapId && row.MapObjectResourceId == object.ResourceId;
      });
      if (IsResource(object.Type) && !gathered) {
        mistakes.add(place, "the table resource has no row for " + object.Name + " on this map");
      }
    }
  }
}

// Places the buildings one after another on the grid of the first village row. Without such a row
// there is no grid, and nothing is checked.
void checkVillage(const std::vector<StartBuilding>& buildings, const std::vector<int>& openBushes,
                  const WorldTables& tables, Mistakes& mistakes) {
  const auto& villages = tables.rows<Master_MyVillages>();
  if (villages.empty()) return;
  VillageGrid grid{MyVillageRow(villages.front())};
  // This must happen before the buildings are placed, because the loop below asks the same grid
  // for room.
  for (const int bush : openBushes) grid.RemoveBush(bush);
  for (const StartBuilding& building : buildings) {
    const auto& rows = tables.rows<Master_Buildings>();
    const auto row = std::ranges::find(rows, building.BuildingId, &Master_Building::BuildingId);
    // The size of an unknown building isn't known, so it can't be placed.
    if (row == rows.end()) continue;
    Footprint cells{building.X, building.Y, row->Size_Width, row->Size_Length};
    // An odd number of quarter turns swaps the sides. A building of 2 by 3 cells takes 3 by 2 with
    // Rotate 1, and 2 by 3 again with Rotate 2.
    if (building.Rotate % 2 == 1) std::swap(cells.Width, cells.Height);
    if (!grid.IsBuildingBuild(cells)) mistakes.add(building.Location, "the building has no room there");
    // Marking comes after the test, or else the building would be in its own way. It is marked
    // even if it had no room, so later buildings are tested against it, too.
    grid.MarkBuilding(cells, building.BuildingId, 0);
  }
}

}  // namespace talvora
