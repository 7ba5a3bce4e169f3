/*
 * Checks where buildings may stand and where item boxes are placed in the bushes of a village. The
 * grids are drawn as text, one letter per cell, and turned into the layout table from which
 * VillageGrid is built. Buildings, boxes and bushes are then marked or removed on the grid itself.
 */
#include <gtest/gtest.h>

#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/state/rules/VillageGrid.hpp"
#include "engine/base/Random.hpp"

namespace talvora {
namespace {

// The first letter is the cell at -2, 3. A digit is a bush, and 7 is the tutorial's bush.
VillageGrid Drawn(const std::vector<std::string>& rows) {
  Master_MyVillage layout;
  layout.startX = -2;
  layout.startY = 3;
  layout.height = static_cast<std::int32_t>(rows.size());
  // The first row sets the width, so there must be at least one row and all must be equally long.
  layout.width = static_cast<std::int32_t>(rows[0].size());
  for (const std::string& row : rows) {
    for (const char letter : row) {
      const std::int32_t bush = letter == '7' ? 202 : std::isdigit(letter) ? letter - '0' : 0;
      // Each cell takes three numbers: the ground, the bush and a 0. A digit is therefore ordinary
      // ground with a bush on it.
      layout.data.insert(layout.data.end(), {letter == '~' ? 0 : letter == '^' ? 2 : 1, bush, 0});
    }
  }
  return VillageGrid(MyVillageRow(layout));
}

TEST(VillageGrid, ABuildingNeedsFreeGroundUnderAllOfIt) {
  VillageGrid grid = Drawn({"~^12",  //
                            "....",  //
                            "....",  //
                            "...."});
  grid.MarkBuilding({0, 0, 3, 1}, 1000, 5);  // extends beyond the edge
  grid.MarkBushItemBox({-2, 0}, 1, 1);
  // Z grows upwards, so the bottom row is 0. Bush 1 doesn't block its cell, but bush 2 does. The
  // building with id 5 may overlap its own cells, but not the box at -2, 0.
  const std::tuple<Footprint, std::int32_t, bool> cases[] = {
      {{-2, 1, 4, 2}, -1, true},   {{-2, 1, 5, 2}, -1, false}, {{-3, 1, 2, 1}, -1, false}, {{0, 3, 1, 2}, -1, false},
      {{-1, -1, 1, 2}, -1, false}, {{-2, 3, 1, 1}, -1, false}, {{-1, 3, 1, 1}, -1, false}, {{0, 2, 1, 2}, -1, true},
      {{1, 2, 1, 2}, -1, false},   {{-1, 0, 2, 2}, -1, false}, {{-1, 0, 2, 2}, 5, true},   {{-2, 0, 1, 1}, 5, false}};
  for (const auto& [cells, own, fits] : cases)
    EXPECT_EQ(grid.IsBuildingBuild(cells, own), fits) << cells.X << " " << cells.Z << " " << cells.Width;
  grid.RemoveBush(2);
  EXPECT_TRUE(grid.IsBuild(1, 3));
  grid.AddBush(2);
  EXPECT_FALSE(grid.IsBuild(1, 3));
}

TEST(VillageGrid, BoxesAreSpacedApartWhileThereIsRoom) {
  const VillageGrid grid = Drawn({"33333~7",  //
                                  "33333~7",  //
                                  "33333~7"});
  Random random;
  // Only 15 cells have bush 3, so fewer than the 20 requested come back. The two in the middle row
  // with a cell between them come first, in either order.
  const auto places = grid.GetEmptyPositionInBush(3, 20, random);
  ASSERT_EQ(places.size(), 15u);
  const std::vector<GridPoint> roomy{{-1, 2}, {1, 2}};
  EXPECT_TRUE(std::is_permutation(roomy.begin(), roomy.end(), places.begin()));
  // The tutorial's places are fixed and even lie outside the drawn grid.
  EXPECT_EQ(grid.GetEmptyPositionInBush(202, 2, random), (std::vector<GridPoint>{{-9, -13}, {-9, -14}}));
  EXPECT_TRUE(grid.GetEmptyPositionInBush(9, 2, random).empty());
}

}  // namespace
}  // namespace talvora
