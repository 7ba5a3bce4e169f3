/*
 * Tests the state of a village without its screens: buildings, bushes and the store's marks for
 * newly unlocked buildings. Tests change the shared state objects directly and read the result
 * back through their queries. Construction also depends on the test clock, which is moved forward
 * by hand. The store tests call Init() again to read back what was saved in the preferences, as a
 * new session would.
 */
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/protocol/messages/records/Players.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/LocalData.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UncalledBuildingFunctions.hpp"
#include "client/state/village/UncalledPiggyFunctions.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {
namespace {

using Building = BuildingState::Building;

constexpr std::int32_t Lumbermill = 1000, ParkingLot = 1900, AppleTree = 13001, SilverBirch = 13002;

class BuildingStateTest : public StateTest {
 protected:
  // Places a building as if the player had confirmed its position.
  Building& place(std::int32_t buildingId, Building::State state) {
    // The building is created in Prepare, added to the village and only then given the state under
    // test. The returned reference outlives the local pointer because the village keeps the
    // building. The id must be a known one, since CreateBuilding() returns null for an id such as
    // -5.
    const auto building =
        Buildings().CreateBuilding(buildingId, 1, Building::State::Prepare, Building::Rotate::Rotate0, 3, -4);
    Buildings().AddBuildingData(building);
    building->SetStatus(state);
    return *building;
  }
};

TEST_F(BuildingStateTest, AVisitShowsOtherBuildingsButKeepsThePlayersCounts) {
  // Keeps a copy, because the visit below replaces the contents of BuildingDatas().
  const auto own = Buildings().BuildingDatas();
  const std::int64_t babies = GetBabyPiggyInventorySize(Piggies());
  ASSERT_GT(babies, 0);

  Proto_FriendBuilding camp;
  camp.UID = 99;
  camp.BuildingId = static_cast<std::uint16_t>(Buildings().GetOwnBuilding(BuildingType::PiggyCamp)->BuildingId);
  camp.Level = 3;
  Buildings().SetFriendBuildingData({camp});
  EXPECT_FALSE(Game().IsMyVillage());
  EXPECT_EQ(Buildings().BuildingDatas().size(), 1u);
  EXPECT_EQ(Buildings().GetBuildingData(99)->Level, 3);
  EXPECT_EQ(GetBabyPiggyInventorySize(Piggies()), babies);
  // During a visit the general queries answer for the friend's village, here level 3 and id 99,
  // while GetOwnBuilding() still finds the player's camp at level 1.
  EXPECT_EQ(GetUniqueBuildingDataLevel(Buildings(), BuildingType::PiggyCamp), 3);
  EXPECT_EQ(Buildings().GetBuildingDataWithBuildingType(BuildingType::PiggyCamp)->UniqueId, 99);
  EXPECT_TRUE(Buildings().GetBuildingList(Lumbermill).empty());
  EXPECT_EQ(Buildings().GetOwnBuilding(BuildingType::PiggyCamp)->Level, 1);
  EXPECT_TRUE(Buildings().AddDecoInvetory(500, AppleTree, 2)) << "rewards go to the player's own village";

  Buildings().RestoreMyVillageBuildingDatas();
  EXPECT_TRUE(Game().IsMyVillage());
  // The two apple trees added during the visit account for the + 2; the friend's camp is gone.
  EXPECT_EQ(Buildings().BuildingDatas().size(), own.size() + 2);
  EXPECT_EQ(Buildings().GetBuildingData(99), nullptr);
}

TEST_F(BuildingStateTest, AConstructionEndsOnTimeAfterAPause) {
  std::vector<std::int32_t> told;
  Buildings().OnWaitForBuildingConstructComplete = [&](std::int32_t what) { told.push_back(what); };
  Building& lot = place(ParkingLot, Building::State::Setup);
  int over = 0;
  lot.OnProgressTimeOver.Add([&] { ++over; });
  const std::int32_t seconds = lot.GetSetupCompleteTime();
  // This is the second parking lot, so its building time comes from the row for number 2 and not
  // from the first lot's.
  EXPECT_EQ(lot.BuildIndex, 2);
  EXPECT_EQ(seconds, BuildingRows().GetBuildingAdd(ParkingLot, 2)->Time);
  Game().IsTutorialEnd = true;
  // The price of finishing early is the full one at the start and falls to 0 at the time held in
  // Variable.
  EXPECT_EQ(lot.GetCompletePriceLeftTime(Start), lot.GetCompletePrice());
  EXPECT_EQ(lot.GetCompletePriceLeftTime(lot.Variable), 0);

  // Exactly at the limit the construction is not over yet. The 20 milliseconds added next pass it,
  // and one frame must be enough to notice.
  pass(seconds);
  EXPECT_EQ(over, 0);
  clock->time += std::chrono::milliseconds(20);
  frames(1);
  EXPECT_EQ(over, 1) << "reported as soon as the time is over, not in the next second";
  pass(3600);
  frames(3);
  EXPECT_EQ(over, 1);
  EXPECT_EQ(told, (std::vector<std::int32_t>{3})) << "reported only once";

  // Sets the callback again before the next change of state. The 3 from before stays in the list,
  // so back() is what shows the new report.
  Buildings().OnWaitForBuildingConstructComplete = [&](std::int32_t what) { told.push_back(what); };
  lot.SetStatus(Building::State::SetupComplete);
  EXPECT_EQ(told.back(), 4);
  EXPECT_FALSE(lot.IsBuildCompleteStatus());
  EXPECT_NE(lot.ToString().find(" Status : SetupComplete RotateAngle : Rotate0 X : 3 Y : -4 "), std::string::npos);
}

TEST_F(BuildingStateTest, NewBuildingsAreNumberedAndStoredOnesArePlacedFirst) {
  // Asking for the next id does not use it up: the building placed afterwards gets the same
  // number.
  const std::int32_t next = Buildings().MakeBuildingUniqueId();
  Building& lot = place(ParkingLot, Building::State::Normal);
  EXPECT_EQ(lot.UniqueId, next);
  EXPECT_EQ(lot.SlotCount, 0);
  EXPECT_EQ(Buildings().GetBuildingMapCount(ParkingLot), 2);
  EXPECT_EQ(Buildings().GetUniqueBuildingData(BuildingType::Parkinglot), nullptr) << "there are two";

  // A stored building no longer counts as standing on the map, so the count drops from 2 to 1.
  lot.SetStatus(Building::State::Inventory);
  EXPECT_EQ(Buildings().GetBuildingMapCount(ParkingLot), 1);
  EXPECT_TRUE(CanPurchase(lot));
  const auto again =
      Buildings().CreateBuilding(ParkingLot, 1, Building::State::Prepare, Building::Rotate::Rotate0, 7, 8);
  // The stored lot is reused: the same object comes back with the new position, and no second one
  // is made.
  EXPECT_EQ(again.get(), &lot);
  EXPECT_EQ(again->X, 7);

  EXPECT_FALSE(Buildings().AddDecoInvetory(600, AppleTree, 11)) << "ten are allowed at level 1";
  // Eleven is refused as a whole; the amount is not cut down to the ten that would fit.
  EXPECT_EQ(Buildings().GetBuildingCount(AppleTree), 0);
  EXPECT_EQ(Buildings().CreateBuilding(-5, 1, Building::State::Prepare, Building::Rotate::Rotate0, 0, 0), nullptr);
}

TEST_F(BuildingStateTest, AQuarterTurnSwapsWidthAndHeight) {
  Building& mill = *Buildings().GetOwnBuilding(BuildingType::Factory);
  EXPECT_EQ(mill.Width(), 4);
  EXPECT_EQ(mill.Height(), 3);
  mill.RotateBuilding();
  EXPECT_EQ(mill.Width(), 3);
  EXPECT_EQ(mill.GetRotateAngle(), 270);
  // With the turn above this makes four quarter turns, a full circle, so 180 is also the angle the
  // mill started with.
  for (int turn = 0; turn < 3; ++turn) mill.RotateBuilding();
  EXPECT_EQ(mill.GetRotateAngle(), 180);
}

TEST_F(BuildingStateTest, BushesKeepTheirOrderAndNewBoxesGetTheNextId) {
  // The second 9 is dropped and the first keeps its place, which leaves 9, 5, 7 before 5 is
  // removed.
  Bushes().SetUnlockedBushData({9, 5, 9, 7});
  Bushes().RemoveUnlockBushData(5);
  EXPECT_EQ(std::vector(Bushes().BushDatas().begin(), Bushes().BushDatas().end()), (std::vector{9, 7}));

  EXPECT_EQ(Bushes().MakeBushItemBoxUniqueId(), 1);
  std::vector<Proto_BushItemBox> boxes(2);
  boxes[0].UID = 9;
  boxes[1].UID = 4;
  Bushes().SetBushItemBoxData(boxes);
  // The next id is one above the largest in use: 9 gives 10, although the last box has 4 and there
  // are just two boxes. With no boxes it was 1.
  EXPECT_EQ(Bushes().CreateBushItemBoxData(3, -1, 2).UniqueId, 10);
  EXPECT_EQ(Bushes().GetBushItemBoxData(10)->X, -1);
  Bushes().RemoveBushItemBoxData(10);
  EXPECT_EQ(Bushes().GetBushItemBoxData(10), nullptr);
}

TEST_F(BuildingStateTest, TheStoreMarksBuildingsThatANewLevelUnlocks) {
  LocalData& store = LocalData::Instance();
  store.Init();
  EXPECT_FALSE(store.IsBuildingDataNew());
  const auto birch = store.BuildingDatas().Get(SilverBirch);
  EXPECT_FALSE(birch->IsBuild);

  int changes = 0;
  store.OnChangeBuildingNew.Add([&] { ++changes; });
  // The store must react to the level by itself, since Init() is not called between here and the
  // checks; birch is the same entry as before.
  Self().SetLevel(3);
  EXPECT_TRUE(birch->IsBuild);
  EXPECT_TRUE(birch->IsNew());
  EXPECT_GT(changes, 0);

  store.Init();
  EXPECT_TRUE(store.BuildingDatas().Get(SilverBirch)->IsNew()) << "the mark is stored on the device";
  store.DeactiveBuildingNew(LocalData::Shape::Deco);
  // Reading the marks again shows that clearing them was saved and did not just change the entries
  // in memory.
  store.Init();
  EXPECT_FALSE(store.IsBuildingDataNew(LocalData::Shape::Deco));

  // The marks belong to a member id. It changes before the level rises, and after Init() none of
  // the earlier player's marks may show.
  ++Self().MemberId;
  Self().SetLevel(10);
  store.Init();
  EXPECT_FALSE(store.IsBuildingDataNew()) << "another player starts without marks";
}

TEST_F(BuildingStateTest, QuittingAtTheTitleKeepsTheStoresMarks) {
  app().preferences().setText("BuildingData", "6AMAAAIAAAABAQ==|");
  // Save() is called without an Init() in this test, so the stored text has not been read yet and
  // must not be overwritten.
  LocalData::Instance().Save();
  EXPECT_EQ(app().preferences().getText("BuildingData"), "6AMAAAIAAAABAQ==|");
}

TEST_F(BuildingStateTest, TheStoreReadsMarksOfEarlierSessions) {
  // Building 1000 with a limit of 2, among invalid records.
  app().preferences().setText("BuildingData", "?|6AMAAAIAAAABAA==|6AMAAA==|6AMAAAkAAAABAQ==|");
  LocalData::Instance().Init();
  const auto mill = LocalData::Instance().BuildingDatas().Get(Lumbermill);
  // The stored limit of 2 gives way to the current limit of 1, and the invalid records around it
  // do not keep this one from being read.
  EXPECT_EQ(mill->LimitCount, 1);
  EXPECT_FALSE(mill->IsNew());
  const auto text = app().preferences().getText("BuildingData").value();
  EXPECT_EQ(text.substr(0, 17), "6AMAAAEAAAAAAA==|");
  // Init() has also written the text anew: one record of 17 characters, closing bar included, for
  // each building in the store. The invalid records are gone.
  EXPECT_EQ(text.size(), 17 * LocalData::Instance().BuildingDatas().Size());
}

}  // namespace
}  // namespace talvora
