/*
 * Checks the limits on placing buildings, raising piggies and birds, and driving to a map, each
 * with a request that is refused and one that succeeds. Become prepares the same player again and
 * again, so later texts build on earlier ones. IsDone really carries out what it asks for, so an
 * accepted request changes the village for the steps after it.
 */
#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

// Tests rules that only an advanced player can meet.
class RequirementsTest : public PlayerServerTest {
 protected:
  void Become(const std::string& text) { peers.PreparePlayer(Member, text); }
  bool IsDone(auto request) { return client.Ask(request).ResultCode == 0; }
  // Finds the first building of the kind. The village has to contain one, because the result is
  // used without a check.
  std::uint16_t UniqueIdOf(std::uint16_t buildingId) {
    const auto village = client.Ask(BuildingDataRequest()).BuildingList;
    return std::ranges::find(village, buildingId, &Proto_Building::BuildingId)->UID;
  }
};

TEST_F(RequirementsTest, BuildingsAndBoxesNeedFreeCells) {
  Become("level 2\ngold 5000");
  const auto buy = [&](std::int8_t x, std::int8_t y, std::uint8_t rotate = 0) {
    BuildingPurchaseRequest mill;
    mill.BuildingId = 1000;
    mill.X = x;
    mill.Y = y;
    mill.Rotate = rotate;
    return IsDone(mill);
  };
  EXPECT_FALSE(buy(127, 127)) << "outside";
  EXPECT_FALSE(buy(-70, 15)) << "in the sea";
  EXPECT_FALSE(buy(-29, -3)) << "overlaps the camps";
  EXPECT_FALSE(buy(-12, -14)) << "its fourth column is under the bramble";
  // Turned once, the same mill on the same spot keeps clear of the bramble.
  EXPECT_TRUE(buy(-12, -14, 1));

  BuildingMoveRequest move;
  move.UID = UniqueIdOf(1600);
  move.X = -31;
  move.Y = -3;
  EXPECT_TRUE(IsDone(move)) << "may overlap its old position";
  // The refused move must leave the camp where it was; its UID is used again below.
  move.X = -29;
  EXPECT_FALSE(IsDone(move));
  BuildingRemoveRequest storing;
  storing.UID = move.UID;
  EXPECT_FALSE(IsDone(storing)) << "only decorations can be stored";

  BushUnlockRequest unlock;
  unlock.BushId = 202;
  unlock.Boxes.resize(2);
  // Both boxes start on the same cell. The refused request must not unlock the bush, or the
  // corrected one could not succeed.
  for (Proto_BushItemBox& box : unlock.Boxes) box.X = -9, box.Y = -13;
  unlock.Boxes[0].UID = 1;
  unlock.Boxes[1].UID = 2;
  EXPECT_FALSE(IsDone(unlock)) << "two boxes on one cell";
  unlock.Boxes[1].Y = -14;
  EXPECT_TRUE(IsDone(unlock));
  move.X = -9;
  move.Y = -13;
  EXPECT_FALSE(IsDone(move)) << "on top of a box";
  // The boxes are at -13 and -14, so starting one cell further, at -12, is enough to avoid them.
  move.Y = -12;
  EXPECT_TRUE(IsDone(move));
}

TEST_F(RequirementsTest, PiggyAndBirdLevelsAreLimitedByTheirCamps) {
  Become("level 4\ngold 9000\nitem Seed_Cake 9\npiggy Fisher 1 level 2\nbird Goose 1 level 2");
  PiggyLevelUpRequest feed;
  feed.PiggyId = 12;
  feed.MaterialId = 1;
  UnitUpgradeRequest training;
  training.UnitId = 1;
  UnitSkillUpgradeRequest lesson;
  lesson.UnitId = 1;
  // With ||, this is only false if all three requests are refused; with && below, all three have
  // to succeed.
  EXPECT_FALSE(IsDone(feed) || IsDone(training) || IsDone(lesson));

  // Adds what the camp's upgrade needs. The three requests are then repeated unchanged after the
  // upgrade.
  Become("building Piggy_Camp level 2\nitem Timber 12\nitem Trout_Skewer 2");
  BuildingUpgradeRequest upgrade;
  upgrade.UID = UniqueIdOf(1600);
  ASSERT_TRUE(IsDone(upgrade));
  // The upgrade takes time, so the clock moves on before the completion is reported with the
  // server's current time.
  peers.Game().SkipTime(std::chrono::hours(1));
  BuildingUpgradeCompleteRequest completion;
  completion.UID = upgrade.UID;
  completion.CompleteTime = static_cast<std::int32_t>(peers.Game().Now());
  ASSERT_TRUE(IsDone(completion));
  EXPECT_TRUE(IsDone(feed) && IsDone(training) && IsDone(lesson));
  EXPECT_EQ(client.Ask(UnitDataRequest()).UnitList.size(), 4u) << "heron and dove are unlocked";
}

TEST_F(RequirementsTest, AMapRequiresAPlayerLevel) {
  ModMapCoordinateRequest drive;
  drive.MapId = 4;
  drive.Cart_GId = 1;
  // Levels 9 and 10 lie on either side of the limit, so an error by one level would be noticed.
  Become("level 9");
  EXPECT_FALSE(IsDone(drive));
  Become("level 10");
  EXPECT_TRUE(IsDone(drive));
}

}  // namespace
}  // namespace talvora
