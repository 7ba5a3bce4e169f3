/*
 * Checks rules that a single row cannot show, such as overlaps, loops and gaps between rows, and
 * adds what it finds to the caller's list of mistakes. The three checks don't depend on each
 * other. They cover the tables, the placed objects of each map, and the buildings of the start
 * village.
 */
#include "content/world/WorldRules.hpp"

#include <algorithm>
#include <map>
#include <set>

#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/protocol/messages/masterdata/Carts.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Monsters.hpp"
#include "client/protocol/messages/masterdata/Players.hpp"

namespace talvora {
namespace {

// Relies on the order of LayoutKind: whatever stands from MAP_TREE to MAP_MANA counts as a
// resource.
bool isResource(LayoutKind kind) { return kind >= LayoutKind::MAP_TREE && kind <= LayoutKind::MAP_MANA; }

}  // namespace

void checkRules(const WorldTables& tables, Mistakes& mistakes) {
  // The client files a monster group under each of its levels.
  std::set<std::pair<int, int>> groupLevels;
  const auto& groups = tables.rows<Master_MonsterGroups>();
  for (std::size_t row = 0; row < groups.size(); ++row) {
    for (int level = groups[row].UserLvMin; level <= groups[row].UserLvMax; ++level) {
      // Both ends count, so rows for levels 1 to 10 and 10 to 20 of one group clash at 10. The
      // break keeps a long overlap to one mistake per row.
      if (groupLevels.emplace(groups[row].MonsterGroupId, level).second) continue;
      mistakes.add(tables.place<Master_MonsterGroups>(row), "level " + std::to_string(level) + " has a row already");
      break;
    }
  }

  std::set<int> trades;
  const auto& piggies = tables.rows<Master_PiggyDatas>();
  for (std::size_t row = 0; row < piggies.size(); ++row) {
    if (!trades.insert(piggies[row].ItemGroupId).second) {
      mistakes.add(tables.place<Master_PiggyDatas>(row), "another piggy works for this item group");
    }
  }

  // A thicket must be reachable: the way back over BushUnlockBefore ends at one that is open from the beginning.
  const auto& bushes = tables.rows<Master_Bushes>();
  std::map<int, int> before;
  for (const Master_Bush& bush : bushes) before[bush.BushId] = bush.BushUnlockBefore;
  for (std::size_t row = 0; row < bushes.size(); ++row) {
    int bush = bushes[row].BushId;
    // Three thickets in a chain reach 0 after at most three steps. A chain without a loop can't
    // need more steps than the map has entries, so one that still isn't at 0 runs in a loop. An id
    // without a row gets 0 from the map and ends the walk.
    for (std::size_t steps = 0; bush != 0 && steps <= before.size(); ++steps) bush = before[bush];
    if (bush != 0) mistakes.add(tables.place<Master_Bushes>(row), "waits for itself");
  }

  const auto& adds = tables.rows<Master_BuildingAdds>();
  const auto& buildings = tables.rows<Master_Buildings>();
  for (std::size_t row = 0; row < buildings.size(); ++row) {
    if (buildings[row].AddType == 0) continue;
    // The first copy needs no buildingadd row, so MaxCount 3 asks for rows for copies 2 and 3.
    for (int copy = 2; copy <= buildings[row].MaxCount; ++copy) {
      const bool priced = std::any_of(adds.begin(), adds.end(), [&](const Master_BuildingAdd& add) {
        return add.BuildingId == buildings[row].BuildingId && add.AddCount == copy;
      });
      if (!priced) {
        mistakes.add(tables.place<Master_Buildings>(row), "buildingadd has no price for copy " + std::to_string(copy));
      }
    }
  }

  const int highest =
      tables.rows<Master_PlayerSettings>().empty() ? 0 : tables.rows<Master_PlayerSettings>().front().SettingUserLevel;
  std::set<int> levels;
  for (const Master_PlayerLevel& level : tables.rows<Master_PlayerLevels>()) levels.insert(level.Level);
  for (int level = 1; level <= highest; ++level) {
    if (!levels.contains(level)) mistakes.add({"tables/playerlevel.txt", 1}, "no level " + std::to_string(level));
  }
}

void checkLayouts(const std::vector<MapLayout>& layouts, const WorldTables& tables, Mistakes& mistakes) {
  const auto& resources = tables.rows<Master_MapResourceObjects>();
  for (const MapLayout& layout : layouts) {
    const SourcePlace place{"maps/" + layout.Name + ".txt", 1};
    // Both sets start empty for each map, so ids and characters may recur on different maps.
    std::set<std::int64_t> ids;
    std::set<int> characters;
    for (const LayoutObject& object : layout.Objects) {
      if (object.Id != 0 && !ids.insert(object.Id).second) {
        mistakes.add(place, "two objects at the place of " + object.Name);
      }
      if (object.Kind == LayoutKind::NPC_QUEST && !characters.insert(object.MasterId).second) {
        mistakes.add(place, object.Name + " stands here twice");
      }
      const bool gathered = std::any_of(resources.begin(), resources.end(), [&](const Master_MapResourceObject& row) {
        // The table's resource id is one less than the kind's number, so a kind numbered 5 looks
        // for id 4.
        return row.MapId == layout.MapId && row.MapObjectResourceId == static_cast<int>(object.Kind) - 1;
      });
      if (isResource(object.Kind) && !gathered) {
        mistakes.add(place, "the table resource does not say what " + object.Name + " yields here");
      }
    }
  }
}

void checkVillage(const std::vector<StartBuilding>& buildings, const std::vector<int>& openBushes,
                  const WorldTables& tables, Mistakes& mistakes) {
  const auto& villages = tables.rows<Master_MyVillages>();
  if (villages.empty()) return;
  const Master_MyVillage& village = villages.front();
  std::set<std::pair<int, int>> taken;
  for (const StartBuilding& building : buildings) {
    const auto& rows = tables.rows<Master_Buildings>();
    const auto row = std::find_if(rows.begin(), rows.end(), [&](const Master_Building& known) {
      return known.BuildingId == building.BuildingId;
    });
    if (row == rows.end()) continue;
    // An odd number of turns swaps the sides: a 3 by 2 building with Rotate 1 covers 2 by 3 cells.
    const bool turned = building.Rotate % 2 == 1;
    const int width = turned ? row->Size_Length : row->Size_Width;
    const int length = turned ? row->Size_Width : row->Size_Length;
    for (int x = building.X; x < building.X + width; ++x) {
      for (int y = building.Y; y < building.Y + length; ++y) {
        const int column = x - village.startX;
        const int line = village.startY - y;
        const bool inside = column >= 0 && column < village.width && line >= 0 && line < village.height;
        const auto cell = static_cast<std::size_t>(3 * (line * village.width + column));
        // inside comes first, since cell is no valid index otherwise. The cell's first number must
        // be 1, and its second must be 0 or one of the open bushes.
        const bool free = inside && village.data[cell] == 1 &&
                          (village.data[cell + 1] == 0 ||
                           std::find(openBushes.begin(), openBushes.end(), village.data[cell + 1]) != openBushes.end());
        if (free && taken.emplace(x, y).second) continue;
        mistakes.add({"tables/startbuilding.txt", 1}, "building " + std::to_string(building.BuildingId) +
                                                          " has no room at " + std::to_string(x) + "," +
                                                          std::to_string(y));
        // Stops at the first misfit, as one misplaced building would otherwise be reported for
        // many cells.
        return;
      }
    }
  }
}

}  // namespace talvora
