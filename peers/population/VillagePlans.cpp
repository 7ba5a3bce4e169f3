/*
 * Reads village drawings into lists of building spots and arranges a player's village by them. The
 * constructor collects the legend and the rows of each plan, and ParseSpots cuts the rows into
 * blocks, sorted from the middle outwards. ApplyPlan then fills the spots in that order, first
 * with buildings the player owns and then with new ones, and leaves the rest to PlaceAnywhere.
 */
#include "peers/population/VillagePlans.hpp"

#include <algorithm>
#include <set>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "peers/player/Village.hpp"
#include "peers/population/Words.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {
namespace {

constexpr GridPoint VillageMiddle{-25, -10};
constexpr char Grass = '.';

// Works with doubled lengths so that the centre of a block with an odd size needs no fractions. A
// 3 by 1 block whose corner is the middle gives 3 and 1, so 10. The result is four times the
// squared distance, which is enough for comparing.
std::int32_t DistanceFromMiddle(const Footprint& cells) {
  const std::int32_t x = 2 * (cells.X - VillageMiddle.X) + cells.Width;
  const std::int32_t z = 2 * (cells.Z - VillageMiddle.Z) + cells.Height;
  return x * x + z * z;
}

void MoveTo(Proto_Building& building, const Footprint& cells) {
  building.X = static_cast<std::int8_t>(cells.X);
  building.Y = static_cast<std::int8_t>(cells.Z);
}

// If all cells of the block have the same letter, replaces them with grass and returns true.
bool ClearBlock(std::vector<std::string>& rows, std::size_t row, std::size_t column, std::size_t width,
                std::size_t height) {
  const std::string line(width, rows[row][column]);
  if (row + height > rows.size()) return false;
  // The comparison stops at the end of a row, so a block that sticks out on the right differs in
  // length and is refused. The size check keeps it from throwing when a row ends before the
  // column. Nothing is replaced until the whole block matches, so ParseSpots can try the turned
  // shape on the same rows.
  for (std::size_t at = row; at < row + height; ++at)
    if (rows[at].size() < column || rows[at].compare(column, width, line) != 0) return false;
  for (std::size_t at = row; at < row + height; ++at) rows[at].replace(column, width, width, Grass);
  return true;
}

}  // namespace

VillagePlans::VillagePlans(const SampleWorld& world, const std::filesystem::path& file) {
  struct Drawing {
    GridPoint NorthWest;
    std::vector<std::string> Rows;
  };
  std::map<std::string, Drawing> drawings;
  // Points into the map, whose elements stay where they are when more plans are added. While it is
  // null, lines belong to the legend. After the first "plan", other lines are rows, so the legend
  // must come first.
  Drawing* drawing = nullptr;
  Legend legend;
  const auto& buildings = XDR::As<Master_Buildings>(*world.table("building"))->Data;
  ReadFile(world, file, [&](Words& words) {
    if (words.SkipIf("plan")) {
      drawing = &drawings[words.Text()];
      drawing->NorthWest = {words.ReadNumber(-128, 127), words.ReadNumber(-128, 127)};
    } else if (drawing) {
      drawing->Rows.push_back(words.Text());
    } else {
      while (!words.AtEnd()) {
        const char letter = words.Text().at(0);
        const auto row = std::ranges::find(buildings, words.ReadRowId("building"), &Master_Building::BuildingId);
        // ReadRowId accepts a number without looking it up. A letter without a row stays out of
        // the legend, and a plan that uses it fails in ParseSpots.
        if (row != buildings.end()) legend[letter] = &*row;
      }
    }
  });
  for (const auto& [name, drawn] : drawings) {
    try {
      plans_[name] = ParseSpots(drawn.Rows, drawn.NorthWest, legend);
    } catch (const std::invalid_argument& error) {
      throw std::invalid_argument(file.string() + ": the plan " + name + " " + error.what());
    }
  }
}

std::vector<VillagePlans::Spot> VillagePlans::ParseSpots(std::vector<std::string> rows, GridPoint northWest,
                                                         const Legend& legend) {
  std::vector<Spot> spots;
  for (std::int32_t row = 0; row < std::ssize(rows); ++row) {
    for (std::int32_t column = 0; column < std::ssize(rows[row]); ++column) {
      const char letter = rows[row][column];
      if (letter == Grass) continue;
      const Master_Building* kind = legend.contains(letter) ? legend.at(letter) : nullptr;
      const auto take = [&](std::int32_t width, std::int32_t height, bool isTurned) {
        if (!ClearBlock(rows, row, column, width, height)) return false;
        // Rows run down the drawing while Z grows upwards, so Z belongs to the lowest row of the
        // block. With a northWest.Z of 10, row 2 and height 3, Z is 6 and the block covers 6 to 8.
        const Footprint cells{northWest.X + column, northWest.Z - row - height + 1, width, height};
        spots.push_back({kind->BuildingId, cells, isTurned});
        return true;
      };
      if (kind && (take(kind->Size_Width, kind->Size_Length, false) || take(kind->Size_Length, kind->Size_Width, true)))
        continue;
      throw std::invalid_argument("has an incomplete building in row " + std::to_string(row + 1) + ", column " +
                                  std::to_string(column + 1));
    }
  }
  std::ranges::stable_sort(spots, {}, [](const Spot& spot) { return DistanceFromMiddle(spot.Cells); });
  return spots;
}

void VillagePlans::ApplyPlan(ActingPlayer& player, const std::string& name) const {
  const auto plan = plans_.find(name);
  if (plan == plans_.end()) throw std::invalid_argument("there is no such village plan");
  auto& buildings = player.Record.Village.BuildingList;
  std::erase_if(buildings, [&](const Proto_Building& building) {
    return IsPlaced(building) && BuildingRows().GetBuildingData(building.BuildingId)->IsDeco();
  });
  VillageGrid grid = MakeVillageGrid(player.Record);
  std::multimap<std::int32_t, std::int32_t> lifted;  // buildings to place again: unique ids by building id
  for (const Proto_Building& building : buildings) {
    if (!IsPlaced(building)) continue;
    grid.ClearGridBuilding(FootprintOf(building));
    lifted.emplace(building.BuildingId, building.UID);
  }

  std::set<std::int32_t> exhausted;
  for (const Spot& spot : plan->second) {
    if (exhausted.contains(spot.BuildingId) || !grid.IsBuildingBuild(spot.Cells)) continue;
    Proto_Building* building = nullptr;
    if (const auto own = lifted.lower_bound(spot.BuildingId); own != lifted.end() && own->first == spot.BuildingId) {
      building = &player.Building(lifted.extract(own).mapped());
    } else if (BuildingRows().GetBuildingData(spot.BuildingId)->IsBuild() == BuildingRow::BuildResult::Success) {
      building = &player.AddBuilding(spot.BuildingId, ActingPlayer::BuildingStatus::Normal);
    } else {
      // Reached only when no lifted building of this kind is left, so later spots for the kind can
      // be skipped.
      exhausted.insert(spot.BuildingId);
      continue;
    }
    MoveTo(*building, spot.Cells);
    building->Rotate = spot.IsTurned ? 1 : 0;
    grid.MarkBuilding(FootprintOf(*building), building->BuildingId, building->UID);
  }
  for (const auto& [buildingId, uniqueId] : lifted) PlaceAnywhere(player, uniqueId);
}

void PlaceAnywhere(ActingPlayer& player, std::int32_t uniqueId) {
  constexpr std::int32_t Reach = 30;  // cells from the middle
  Proto_Building& building = player.Building(uniqueId);
  const VillageGrid grid = MakeVillageGrid(player.Record, uniqueId);
  // Tries with a free border of one cell first, then without. In the first pass, a 3 by 2 building
  // needs 5 by 4 free cells.
  for (const std::int32_t lane : {1, 0}) {
    std::optional<Footprint> best;
    Footprint cells = FootprintOf(building);
    for (cells.Z = VillageMiddle.Z - Reach; cells.Z <= VillageMiddle.Z + Reach; ++cells.Z) {
      for (cells.X = VillageMiddle.X - Reach; cells.X <= VillageMiddle.X + Reach; ++cells.X) {
        // At equal distance the position found first stays, which is the one with the lower Z,
        // then the lower X.
        if (best && DistanceFromMiddle(cells) >= DistanceFromMiddle(*best)) continue;
        if (grid.IsBuildingBuild({cells.X - lane, cells.Z - lane, cells.Width + 2 * lane, cells.Height + 2 * lane}))
          best = cells;
      }
    }
    if (best) return MoveTo(building, *best);
  }
  throw std::invalid_argument("there is no room for the building");
}

}  // namespace talvora
