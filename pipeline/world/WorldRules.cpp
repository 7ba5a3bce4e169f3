#include "pipeline/world/WorldRules.hpp"

#include <algorithm>
#include <limits>
#include <map>
#include <set>

#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/protocol/messages/masterdata/Carts.hpp"
#include "client/protocol/messages/masterdata/Items.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Monsters.hpp"
#include "client/protocol/messages/masterdata/Players.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"
#include "client/state/rules/VillageGrid.hpp"

namespace talvora {
namespace {

// A player must have met whatever a recipe or an upgrade asks for.
class LevelOrder {
 public:
  LevelOrder(const WorldTables& tables, Mistakes& mistakes) : tables_(tables), mistakes_(mistakes) {
    for (const Master_Item& item : tables.rows<Master_Items>()) itemLevels_[item.ItemId] = item.ItemLevelLimit;
  }

  void check() {
    checkRecipes();
    checkGathering();
    const auto& upgrades = tables_.rows<Master_BuildingUpgrades>();
    for (std::size_t row = 0; row < upgrades.size(); ++row) {
      const Master_BuildingUpgrade& upgrade = upgrades[row];
      place_ = tables_.place<Master_BuildingUpgrades>(row);
      for (const int item :
           {upgrade.UpgradeItem01, upgrade.UpgradeItem02, upgrade.UpgradeItem03, upgrade.UpgradeItem04}) {
        needItem(item, upgrade.PlayerLevel);
      }
    }
    const auto& carts = tables_.rows<Master_Carts>();
    for (std::size_t row = 0; row + 1 < carts.size(); ++row) {
      place_ = tables_.place<Master_Carts>(row);
      for (const int item : {carts[row].UpgradeItem01, carts[row].UpgradeItem02, carts[row].UpgradeItem03}) {
        needItem(item, carts[row + 1].UnlockLevel);
      }
    }
  }

 private:
  void checkRecipes() {
    const auto& items = tables_.rows<Master_Items>();
    for (std::size_t row = 0; row < items.size(); ++row) {
      const Master_Item& item = items[row];
      place_ = tables_.place<Master_Items>(row);
      if (item.Material == 0) continue;
      for (const int material :
           {item.MaterialItemId01, item.MaterialItemId02, item.MaterialItemId03, item.MaterialItemId04}) {
        needItem(material, item.ItemLevelLimit);
      }
      const int opened = factoryOpens(item.ItemGroupId, item.BuildingLevel);
      if (opened > item.ItemLevelLimit) {
        mistakes_.add(place_, "is made in a factory that opens at level " + std::to_string(opened));
      }
    }
  }

  // The player level at which the factory of an item group can have this level.
  int factoryOpens(int itemGroup, int factoryLevel) const {
    for (const Master_Building& building : tables_.rows<Master_Buildings>()) {
      if (building.ItemGroupId != itemGroup) continue;
      int level = building.PlayerLevel;
      for (const Master_BuildingUpgrade& upgrade : tables_.rows<Master_BuildingUpgrades>()) {
        if (upgrade.BuildingId == building.BuildingId && upgrade.BuildingLevel < factoryLevel) {
          level = std::max(level, upgrade.PlayerLevel);
        }
      }
      return level;
    }
    return std::numeric_limits<int>::max();
  }

  void checkGathering() {
    std::map<int, int> mapLevels;
    for (const Master_WorldMap& map : tables_.rows<Master_WorldMaps>()) mapLevels[map.MapId] = map.MapOpenLevel;
    std::map<int, int> gathered;
    for (const Master_MapResourceObject& resource : tables_.rows<Master_MapResourceObjects>()) {
      const int level = mapLevels[resource.MapId];
      const auto [entry, added] = gathered.emplace(resource.ItemId_Normal, level);
      if (!added) entry->second = std::min(entry->second, level);
    }
    for (const auto& [item, level] : gathered) {
      if (itemLevels_[item] < level) {
        mistakes_.add({"tables/resource.txt", 1},
                      "item " + std::to_string(item) + " is first found at level " + std::to_string(level));
      }
    }
  }

  void needItem(int item, int level) {
    if (item == 0 || itemLevels_[item] <= level) return;
    mistakes_.add(place_, "needs item " + std::to_string(item) + ", which opens at level " +
                              std::to_string(itemLevels_[item]) + ", not " + std::to_string(level));
  }

  const WorldTables& tables_;
  Mistakes& mistakes_;
  SourcePlace place_;
  std::map<int, int> itemLevels_;
};

// No baby piggy may grow into a gatherer for whom no map has work.
void checkTrades(const WorldTables& tables, Mistakes& mistakes) {
  constexpr int kGatherer = 3, kPiggyReward = 14;
  std::set<int> gathered, idle, lessons;
  for (const auto& resource : tables.rows<Master_MapResourceObjects>()) gathered.insert(resource.ItemGroupId);
  for (const Master_PiggyData& piggy : tables.rows<Master_PiggyDatas>()) {
    lessons.insert(piggy.DropId01);
    if (piggy.PiggyType == kGatherer && !gathered.contains(piggy.ItemGroupId)) idle.insert(piggy.PiggyId);
  }
  const auto& drops = tables.rows<Master_MonsterGroupDrops>();
  for (std::size_t row = 0; row < drops.size(); ++row) {
    const Master_MonsterGroupDrop& drop = drops[row];
    if (lessons.contains(drop.DropId) && drop.RewardType01 == kPiggyReward && idle.contains(drop.RewardId01)) {
      mistakes.add(tables.place<Master_MonsterGroupDrops>(row), "no map has work for this piggy");
    }
  }
}

// The client files a monster group under each of its levels.
void checkMonsterGroups(const WorldTables& tables, Mistakes& mistakes) {
  std::set<std::pair<int, int>> groupLevels;
  const auto& groups = tables.rows<Master_MonsterGroups>();
  for (std::size_t row = 0; row < groups.size(); ++row) {
    for (int level = groups[row].UserLvMin; level <= groups[row].UserLvMax; ++level) {
      if (groupLevels.emplace(groups[row].MonsterGroupId, level).second) continue;
      mistakes.add(tables.place<Master_MonsterGroups>(row), "level " + std::to_string(level) + " has a row already");
      break;
    }
  }
}

void checkPiggies(const WorldTables& tables, Mistakes& mistakes) {
  std::set<int> trades;
  const auto& piggies = tables.rows<Master_PiggyDatas>();
  for (std::size_t row = 0; row < piggies.size(); ++row) {
    if (!trades.insert(piggies[row].ItemGroupId).second) {
      mistakes.add(tables.place<Master_PiggyDatas>(row), "another piggy works for this item group");
    }
  }
}

// A thicket must be reachable: the way back over BushUnlockBefore ends at one that is open from the beginning.
void checkBushes(const WorldTables& tables, Mistakes& mistakes) {
  const auto& bushes = tables.rows<Master_Bushes>();
  std::map<int, int> before;
  for (const Master_Bush& bush : bushes) before[bush.BushId] = bush.BushUnlockBefore;
  for (std::size_t row = 0; row < bushes.size(); ++row) {
    int bush = bushes[row].BushId;
    for (std::size_t steps = 0; bush != 0 && steps <= before.size(); ++steps) bush = before[bush];
    if (bush != 0) mistakes.add(tables.place<Master_Bushes>(row), "waits for itself");
  }
}

void checkBuildings(const WorldTables& tables, Mistakes& mistakes) {
  const auto& adds = tables.rows<Master_BuildingAdds>();
  const auto& upgrades = tables.rows<Master_BuildingUpgrades>();
  const auto& buildings = tables.rows<Master_Buildings>();
  std::set<int> unlocked;
  for (const Master_UnlockData& unlock : tables.rows<Master_UnlockDatas>()) unlocked.insert(unlock.Index);
  for (std::size_t row = 0; row < buildings.size(); ++row) {
    if (buildings[row].Buy != 0 && !unlocked.contains(buildings[row].BuildingId)) {
      mistakes.add(tables.place<Master_Buildings>(row), "unlockdata lets nobody build it");
    }
    const bool levelled = std::any_of(upgrades.begin(), upgrades.end(), [&](const Master_BuildingUpgrade& upgrade) {
      return upgrade.BuildingId == buildings[row].BuildingId && upgrade.BuildingLevel == 1;
    });
    if (buildings[row].Upgrade != 0 && !levelled) {
      mistakes.add(tables.place<Master_Buildings>(row), "buildingupgrade has no level 1");
    }
    if (buildings[row].AddType == 0) continue;
    for (int copy = 2; copy <= buildings[row].MaxCount; ++copy) {
      const bool priced = std::any_of(adds.begin(), adds.end(), [&](const Master_BuildingAdd& add) {
        return add.BuildingId == buildings[row].BuildingId && add.AddCount == copy;
      });
      if (!priced) {
        mistakes.add(tables.place<Master_Buildings>(row), "buildingadd has no price for copy " + std::to_string(copy));
      }
    }
  }
}

// The server counts on them.
void checkPlayerLevels(const WorldTables& tables, Mistakes& mistakes) {
  const auto& settings = tables.rows<Master_PlayerSettings>();
  if (settings.empty()) mistakes.add({"tables/playersetting.txt", 1}, "no settings");
  const int highest = settings.empty() ? 0 : settings.front().SettingUserLevel;
  std::set<int> levels;
  for (const Master_PlayerLevel& level : tables.rows<Master_PlayerLevels>()) levels.insert(level.Level);
  for (int level = 1; level <= highest; ++level) {
    if (!levels.contains(level)) mistakes.add({"tables/playerlevel.txt", 1}, "no level " + std::to_string(level));
  }
}

void checkNotices(const WorldTables& tables, Mistakes& mistakes) {
  constexpr int kLanguages = 5;
  const auto& notices = tables.rows<Master_Notices>();
  for (std::size_t row = 0; row < notices.size(); ++row) {
    if (std::ranges::count(notices[row].Notice, '|') == kLanguages - 1) continue;
    mistakes.add(tables.place<Master_Notices>(row), "needs a text in each of the five languages");
  }
}

}  // namespace

void checkRules(const WorldTables& tables, Mistakes& mistakes) {
  LevelOrder(tables, mistakes).check();
  for (const auto check :
       {checkTrades, checkMonsterGroups, checkPiggies, checkBushes, checkBuildings, checkPlayerLevels, checkNotices}) {
    check(tables, mistakes);
  }
}

void checkLayouts(const std::vector<MapLayout>& layouts, const WorldTables& tables, Mistakes& mistakes) {
  const auto& resources = tables.rows<Master_MapResourceObjects>();
  for (const MapLayout& layout : layouts) {
    const SourcePlace place{"maps/" + layout.Name + ".txt", 1};
    std::set<std::int64_t> ids;
    std::set<int> characters;
    for (const ObjectInfo& object : layout.Objects) {
      if (object.UniqueId != 0 && !ids.insert(object.UniqueId).second) {
        mistakes.add(place, "two objects at the place of " + object.Name);
      }
      if (object.Type == MapObjectType::NPC_QUEST && !characters.insert(object.MasterId).second) {
        mistakes.add(place, object.Name + " stands here twice");
      }
      const bool gathered = std::any_of(resources.begin(), resources.end(), [&](const Master_MapResourceObject& row) {
        return row.MapId == layout.MapId && row.MapObjectResourceId == object.ResourceId;
      });
      if (IsResource(object.Type) && !gathered) {
        mistakes.add(place, "the table resource does not say what " + object.Name + " yields here");
      }
    }
  }
}

void checkVillage(const std::vector<StartBuilding>& buildings, const std::vector<int>& openBushes,
                  const WorldTables& tables, Mistakes& mistakes) {
  const auto& villages = tables.rows<Master_MyVillages>();
  if (villages.empty()) return;
  VillageGrid grid{MyVillageRow(villages.front())};
  for (const int bush : openBushes) grid.RemoveBush(bush);
  for (const StartBuilding& building : buildings) {
    const auto& rows = tables.rows<Master_Buildings>();
    const auto row = std::ranges::find(rows, building.BuildingId, &Master_Building::BuildingId);
    if (row == rows.end()) continue;
    Footprint cells{building.X, building.Y, row->Size_Width, row->Size_Length};
    if (building.Rotate % 2 == 1) std::swap(cells.Width, cells.Height);
    if (!grid.IsBuildingBuild(cells)) mistakes.add(building.Place, "the building has no room there");
    grid.MarkBuilding(cells, building.BuildingId, 0);
  }
}

}  // namespace talvora
