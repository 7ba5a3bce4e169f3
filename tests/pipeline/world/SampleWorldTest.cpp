/*
 * Tests the sample world, first as it is and then with deliberate mistakes. The intact world must
 * contain its tables and layouts, describe each layout identically for server and client, and let
 * carts drive to the clouds and the objects around them, which a simulated drive over the map's
 * cells finds out. For the mistakes, each case copies the folder, changes one piece of text and
 * expects that loading fails with a message at the right place.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "client/protocol/messages/masterdata/Carts.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/world/layout/ToolJSONFileManager.hpp"
#include "pipeline/world/SampleWorld.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {
namespace {

namespace fs = std::filesystem;

// The shared original. Tests that change files work on a copy, so the order of the tests doesn't
// matter.
const fs::path kWorldFolder = TestPaths::World();

// A file that can't be opened gives an empty text instead of an error. In the mistake test, the
// search for the text to replace then fails.
std::string read(const fs::path& file) {
  std::stringstream text;
  text << std::ifstream(file).rdbuf();
  return text.str();
}

TEST(SampleWorldTest, HasEveryTableAndLayout) {
  const SampleWorld world = SampleWorld::load(kWorldFolder);

  // An exact number, so it has to be changed together with the list of tables.
  EXPECT_EQ(world.tableNames().size(), 59U);
  for (const std::string& name : world.tableNames()) EXPECT_GT(world.table(name)->GetLength(), 8U) << name;
  // An unknown table gives null and doesn't throw.
  EXPECT_EQ(world.table("notice"), nullptr);
  // std::ranges::includes needs both sides in ascending order, so this also relies on layoutIds
  // being sorted. More layouts than these are allowed.
  EXPECT_TRUE(std::ranges::includes(world.layoutIds(), std::vector{2, 3, 4, 5, 501}));
  EXPECT_EQ(world.layoutAssetPath(501), "World/Fields/ShadowTowerB99F/Griffin_Cellar");
}

// The client merges the server's message and its own document by position and id.
TEST(SampleWorldTest, ServerAndClientSeeTheSameLayout) {
  const SampleWorld world = SampleWorld::load(kWorldFolder);
  for (const int id : world.layoutIds()) {
    const Master_Map& record = *world.layout(id);
    const auto document = nlohmann::json::parse(world.layoutJson(id));
    ASSERT_EQ(document["ObjectCount"], record.Objects.size());
    ASSERT_EQ(document["Objects"].size(), record.Objects.size());
    std::set<std::int64_t> groups;
    // Both lists are compared index by index, so the same objects in another order would fail.
    for (std::size_t index = 0; index < record.Objects.size(); ++index) {
      const Master_MapObject& object = record.Objects[index];
      const auto& placed = document["Objects"][index];
      EXPECT_EQ(placed["Index"], object.Index);
      // The document stores the 64-bit id as text, unlike the other numbers.
      EXPECT_EQ(placed["ID"], std::to_string(object.ID));
      EXPECT_EQ(placed["TypeNo"], object.TypeNo);
      EXPECT_EQ(placed["Position"], object.Position);
      EXPECT_EQ(placed["MasterId"], object.MasterId);
      EXPECT_EQ(placed["PerentIndex"], object.PerentIndex);
      // A parent has to come before its children, which also rules out an object that is its own
      // parent or a circle of parents.
      EXPECT_LT(object.PerentIndex, object.Index);
      // The size is converted to int because a negative index would otherwise be compared as a
      // huge unsigned number.
      EXPECT_LT(object.PrefabIndex, static_cast<int>(record.Prefabs.size()));
      // Groups are collected in the same pass that checks their members, so an object of type 100
      // fails if its group of type 102 only follows later.
      if (object.TypeNo == 102) groups.insert(object.ID);
      EXPECT_TRUE(object.TypeNo != 100 || groups.contains(object.ParentUniqueID)) << object.Name;
    }
  }
}

// A map as a new player finds it, with only one cloud removed. Finds all cells that a cart can reach.
struct CloudedMap {
  // A square, not a circle: Radius is half the length of a side.
  struct Cloud {
    Vec3 Middle;
    float Radius;
  };

  // The ground is copied because the drive marks visited cells in it. Clouds must be complete
  // before the first drive, which asks isCovered for each open cell.
  CloudedMap(const SampleWorld& world, int id)
      : Ground(*world.ground(id)),
        Layout(ToolJSONFileManager::JSONToMapInfo(ToolJSONFileManager::Json::parse(world.layoutJson(id)))) {
    // A cloud's extent comes from its wall and its position from the wall's parent. A wall 40
    // wide, for example, gives a Radius of 20. Clouds listed in startBushes are left out and so
    // don't block the way.
    for (const ObjectInfo& wall : Layout.GetObjects()) {
      if (wall.Type != MapObjectType::MAP_BUSH_OBSTACLE) continue;
      const ObjectInfo& cloud = Layout.GetObjectInfo(wall.ParentIndex);
      if (std::ranges::count(world.startBushes(), cloud.MasterId) == 0)
        Clouds.push_back({cloud.Position, wall.BushObstacle->Size.x / 2});
    }
    // With several start points, the cells reached from each of them add up in Reached.
    for (const ObjectInfo& start : Layout.GetObjects())
      if (start.Type == MapObjectType::MAP_START_POINT) drive(start.Position);
  }

  // `withRim` includes objects on the edge of a cloud.
  bool isCovered(Vec3 place, bool withRim = false) const {
    // The larger of the two distances decides, which gives the square, and the height is ignored.
    // At a Radius of 20, a place exactly 20 away isn't covered, but with the rim it is, since the
    // limit is then 21.
    return std::ranges::any_of(Clouds, [&](const Cloud& cloud) {
      const Vec3 away = glm::abs(place - cloud.Middle);
      return std::max(away.x, away.z) < cloud.Radius + (withRim ? 1 : 0);
    });
  }
  // Compares with the middle of visited steps, not with whole cells, so `within` has to allow for
  // the size of a cell. The distance includes the height.
  bool isReached(Vec3 place, float within) const {
    return std::ranges::any_of(Reached, [&](Vec3 cell) { return glm::distance(cell, place) <= within; });
  }

  // Visits connected cells with a list of places still ahead instead of recursion, so a large map
  // can't exhaust the stack. A place may be in the list several times.
  void drive(Vec3 from) {
    std::vector<Vec3> ahead{from};
    while (!ahead.empty()) {
      const Vec3 place = ahead.back(), cell = place / Ground.CellSize;
      ahead.pop_back();
      // The rows are stored with the highest z first. With cells of size 10 and 30 rows, a place
      // at x 35 and z 20 is in column 3 of row 30 - 1 - 2 = 27. A cell past the last row or column
      // makes at() throw, so the drive relies on a border that isn't open.
      char& kind = Ground.Rows.at(Ground.Rows.size() - 1 - static_cast<std::size_t>(cell.z)).at(cell.x);
      const bool isOpen = kind == MapGround::Field || kind == MapGround::Road;
      if (!isOpen || isCovered(place, true)) continue;
      // Zero is neither Field nor Road, so a repeated place is dropped by the check above. Without
      // this mark, the loop would go back and forth between neighbours forever.
      kind = 0;  // marks the cell as visited
      Reached.push_back(place);
      for (const Vec3 side : {Forward, Right, -Forward, -Right}) ahead.push_back(place + side * Ground.CellSize);
      for (const ObjectInfo& entry : Layout.GetObjects()) {
        // The positions must be exactly equal, so a warp only works if it lies on one of the steps
        // that lead from the start, a whole number of cells away.
        if (entry.Type != MapObjectType::MAP_WARP || entry.Position != place) continue;
        // A pair of warps shares its UniqueIndex. The entry finds itself too, but its cell is
        // already marked.
        for (const ObjectInfo& exit : Layout.GetObjects())
          if (exit.Type == entry.Type && exit.UniqueIndex == entry.UniqueIndex) ahead.push_back(exit.Position);
      }
    }
  }

  MapGround Ground;
  const MapInfo Layout;
  std::vector<Cloud> Clouds;
  std::vector<Vec3> Reached;
};

// A new player must be able to drive up to each remaining cloud, to the warps and to the resources
// in view. Maps without such clouds are skipped.
TEST(SampleWorldTest, CartsCanReachEachCloudAndAllVisibleObjects) {
  const SampleWorld world = SampleWorld::load(kWorldFolder);
  const auto& carts = XDR::As<Master_Carts>(*world.table("cart"))->Data;
  // The widest view of all carts decides which objects count as visible, which is the strictest
  // choice for the test.
  const auto sight = static_cast<float>(std::ranges::max(carts, {}, &Master_Cart::CartSight).CartSight);
  std::size_t clouds = 0;
  for (const int id : world.layoutIds()) {
    const CloudedMap map(world, id);
    clouds += map.Clouds.size();
    if (map.Clouds.empty()) continue;
    const float cell = map.Ground.CellSize;
    // The target lies one cell outside the edge on the side opposite to Forward. With a Radius of
    // 20 and cells of 10, it is 30 from the middle, and a visited step must be at most 10 away
    // from it.
    for (const CloudedMap::Cloud& cloud : map.Clouds)
      EXPECT_TRUE(map.isReached(cloud.Middle - Forward * (cloud.Radius + cell), cell))
          << id << ": cloud at " << cloud.Middle.x;
    std::set<MapObjectType> visible, covered;
    for (const ObjectInfo& object : map.Layout.GetObjects()) {
      // The place to be reached includes the offset FishingPoint, while cover and view are judged
      // by the object's own position.
      const Vec3 place = object.Position + object.FishingPoint;
      if (IsResource(object.Type)) (map.isCovered(object.Position) ? covered : visible).insert(object.Type);
      if (object.Type == MapObjectType::MAP_WARP)
        EXPECT_TRUE(map.isReached(place, 1)) << id << ": warp at " << object.Position.x;
      // A resource that no cart can see from a reached cell may be unreachable. The limit of 1.5
      // cells accepts a diagonal neighbour, whose distance is about 1.41 cells.
      if (IsResource(object.Type) && !map.isCovered(object.Position) && map.isReached(object.Position, sight))
        EXPECT_TRUE(map.isReached(place, cell * 1.5f)) << id << ": " << object.Name << " at " << object.Position.x;
    }
    // Each type of resource under a cloud must also occur in the open on the same map. The sets
    // are sorted, as std::ranges::includes requires.
    EXPECT_TRUE(std::ranges::includes(visible, covered)) << id << ": some piggies can't work before a cloud is gone";
  }
  // Without this, the test would pass without checking anything if no cloud was found.
  EXPECT_GT(clouds, 0U);
}

// Describes one change: the first occurrence of Right in File becomes Wrong. Right therefore needs
// enough context, such as trailing spaces or a neighbouring column, to hit the intended line.
// Message is only a part of the expected report line.
struct Mistake {
  const char* File;
  const char* Right;
  const char* Wrong;
  const char* Message;
  const char* Place = nullptr;  // where the mistake is reported, if not in the changed line
};

class SampleWorldMistakeTest : public testing::TestWithParam<Mistake> {
 protected:
  // Runs before each case, so a case never sees the change of another one.
  void SetUp() override { fs::copy(kWorldFolder, folder_, fs::copy_options::recursive); }

  const TestFolder copy_;
  // Refers to the path inside copy_ and therefore has to be declared after it, since members are
  // initialised in the order of their declaration.
  const fs::path& folder_ = copy_.path;
};

TEST_P(SampleWorldMistakeTest, IsReportedWithItsLocation) {
  const Mistake& mistake = GetParam();
  std::string text = read(folder_ / mistake.File);
  const std::size_t at = text.find(mistake.Right);
  ASSERT_NE(at, std::string::npos) << mistake.Right;
  // Counts the line breaks before the match, so text in the first line gives 1. This is calculated
  // before the replacement, while the position still belongs to the unchanged text.
  const auto line = std::count(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(at), '\n') + 1;
  text.replace(at, std::string(mistake.Right).size(), mistake.Wrong);
  // The temporary stream is closed at the end of this statement, so the changed file is complete
  // before the world is loaded.
  std::ofstream(folder_ / mistake.File) << text;

  // Stays empty if loading succeeds. Then no entry is found, and the case fails.
  std::string message;
  try {
    SampleWorld::load(folder_);
  } catch (const SampleWorldError& error) {
    message = error.what();
  }
  // Without a Place, the entry must begin with the file and the line of the change, as in
  // "tables/item.txt:12: ". A Place gives only a file, so the line within it is left open.
  const std::string place =
      (folder_ / (mistake.Place ? mistake.Place : mistake.File + (":" + std::to_string(line) + ": "))).string();
  std::string found;
  std::istringstream report(message);
  // One change can cause several mistakes, so it is enough if one entry has both the place and the
  // message. The search stops there.
  for (std::string entry; found.empty() && std::getline(report, entry);) {
    if (entry.starts_with(place) && entry.find(mistake.Message) != std::string::npos) found = entry;
  }
  EXPECT_NE(found, "") << place << mistake.Message << "\n" << message;
}

// Many changes are wrong in themselves and are reported in their own line. Others break something
// elsewhere and need a Place: renaming Goose in unit.txt leaves unitupgrade.txt with a name that
// no longer exists. The two cases for "9..60" show the difference within one file: 61 is a level
// too high in that line, while 59 leaves level 60 without a row, which has no line of its own.
INSTANTIATE_TEST_SUITE_P(
    All, SampleWorldMistakeTest,
    testing::Values(Mistake{"tables/item.txt", "Timber:2 ", "Tinber:2 ", "there is no Tinber in item"},
                    Mistake{"tables/item.txt", "Timber:2 ", "10099:2 ", "MaterialItemId01 10099 isn't in table item"},
                    Mistake{"tables/item.txt", "Timber:2 ", "Cogwheel:2 ", "needs item 10004, which opens at level 6"},
                    Mistake{"tables/building.txt", "1100        Factory", "1000        Factory",
                            "there are two rows for 1000"},
                    Mistake{"tables/building.txt", "MaxCount  PriceType", "MaxCounts PriceType",
                            "Master_Building has no field MaxCounts"},
                    Mistake{"tables/cart.txt", "Wobbly_Barrow     101     Standard", "Wobbly_Barrow     101     Flying",
                            "there is no Flying in CartType"},
                    Mistake{"tables/monstergroup.txt", "10:60                Squirrel", "9:60                 Squirrel",
                            "there is already a row for level 9"},
                    Mistake{"tables/piggydata.txt", "Collect    Sheep", "Collect    Wool ",
                            "this piggy can't work on any map", "tables/monstergroupdrop.txt"},
                    Mistake{"tables/playerlevel.txt", "9..60 ", "9..61 ", "Level 61 is too high"},
                    Mistake{"tables/playerlevel.txt", "9..60 ", "9..59 ", "for level 60", "tables/playerlevel.txt"},
                    Mistake{"tables/gamble.txt", "ChargeTime   1200", "ChargeTime   0", "ChargeTime 0 is too low",
                            "tables/gamble.txt"},
                    Mistake{"tables/shop.txt", "2038-01-01_00:00:00", "2038-02-30_00:00:00",
                            "EventEnd 2038-02-30_00:00:00 isn't a valid yyyy-MM-dd_HH:mm:ss", "tables/shop.txt"},
                    Mistake{"tables/bush.txt", "Home   Clearing ", "Home   Ivy_Wall ", "after itself"},
                    Mistake{"tables/item.txt", "12600  3400", "12600  2100", "is worth less than its parts"},
                    Mistake{"tables/shop.txt", "Gold:90          Item:Barley", "Gold:60          Item:Barley",
                            "sells for more at a stand than it costs here"},
                    Mistake{"tables/shop.txt", "Item:Barley_Bun:1 ", "Item:Morning_Bun:1",
                            "RewardId 30201 is an item without a use"},
                    Mistake{"tables/worldmap.txt", "Brass_Bolt  South", "Popcorn     South",
                            "DropItemId 30011 is an item without a use"},
                    Mistake{"tables/cart.txt", "350    60 ", "150    60 ", "sells for more than the 510 that it costs",
                            "tables/cart.txt"},
                    Mistake{"tables/buildingadd.txt", "Parking_Lot  5 ", "Parking_Lot  6 ",
                            "buildingadd has no price for copy 5", "tables/building.txt"},
                    Mistake{"tables/unlockdata.txt", "Running_Wheel ", "Trumpeter     ",
                            "unlockdata doesn't contain it", "tables/building.txt"},
                    Mistake{"tables/startbuilding.txt", "-32  -3", "-36  -3", "has no room"},
                    Mistake{"tables/unit.txt", "Goose     1 ", "Gander    1 ", "there is no Goose in unit",
                            "tables/unitupgrade.txt"},
                    Mistake{"texts/birds.txt", "MASTERDATA_UNIT_GOOSE ", "MASTERDATA_UNIT_GANDER ",
                            "MASTERDATA_UNIT_GOOSE has no text", "tables/unit.txt"},
                    Mistake{"maps/Mossy_Hollow.txt", "k  npc        Brook", "k  npc        Hazel",
                            "NPC_Hazel is on the map twice", "maps/Mossy_Hollow.txt"},
                    Mistake{"maps/Mossy_Hollow.txt", "T  tree       Pine", "T  mana       Pine",
                            "the table resource has no row for Pine on this map", "maps/Mossy_Hollow.txt"},
                    Mistake{"maps/Mossy_Hollow.txt", "T  tree ", "T  tre  ", "unknown kind of map object: tre"},
                    Mistake{"maps/Mossy_Hollow.txt", "pair 3   asleep", "pair 2   asleep",
                            "an inactive warp needs a \"pair\" that no other warp has"},
                    Mistake{"maps/Mossy_Hollow.txt", "patrol 25", "patrl  25", "group has no patrl"},
                    Mistake{"maps/Mossy_Hollow.txt", "patrol 25", "patrol Z5", "patrol isn't a number: Z5"},
                    Mistake{"maps/Mossy_Hollow.txt", "cell  10", "cell  10m", "cell isn't a number: 10m"},
                    Mistake{"maps/Mossy_Hollow.txt", "cell ", "size ", "a map has no size"},
                    Mistake{"maps/Mossy_Hollow.txt", "t  tree ", "T  tree ", "T is defined twice"},
                    Mistake{"schema.txt", "1..60", "1..sixty", "a word is missing, or a number is invalid"},
                    Mistake{"schema.txt", "enum Mission ", "enum Missions", "there is no enum Mission", "schema.txt"},
                    Mistake{"schema.txt", "table startgoods ", "table startgifts ", "there is no table startgoods",
                            "schema.txt"},
                    Mistake{"schema.txt", "LevelUpId+Level", "LevelUpId+Step",
                            "Master_PiggyLevelUps has no column Step"},
                    Mistake{"schema.txt", " JewelNest=16", " JewelNest=17", "has no BuildingType JewelNest=17"},
                    Mistake{"schema.txt", " Gold=2 Exp=4", " Gold=4 Exp=2", "has no Currency Gold=4"}));

}  // namespace
}  // namespace talvora
