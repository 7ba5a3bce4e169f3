/*
 * Exercises the debug tools inside a running game: the village export, its save button, the
 * comparison of local and server data, and the log viewer. The tests put known values into the
 * game's state or its log, run the tool and check the exact text or colour that results. Three of
 * the four switch the device to development before Enter(), as the tools they look up on screen
 * have to exist by then. The export is called directly and needs no such switch.
 */
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/protocol/messages/records/Village.hpp"
#include "client/state/GameData.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/tools/debug/display/CheckUserData.hpp"
#include "client/tools/debug/display/UIFPSDisplay.hpp"
#include "client/tools/debug/log/UILogViewer.hpp"
#include "client/tools/debug/panels/UIDebug.hpp"
#include "client/tools/debug/panels/VillageData.hpp"
#include "engine/app/App.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using DebugTest = GameFixture;

// The server uses the file unchanged, so every byte matters.
TEST_F(DebugTest, TheVillageIsWrittenInTheServersFormat) {
  Enter();
  Proto_Building mill;
  mill.UID = 7;
  mill.BuildingId = 1000;
  mill.Level = 3;
  mill.Rotate = 2;
  mill.X = 11;
  mill.Y = 4;
  Proto_Cart parked, fresh;
  parked.CartId = 1;
  parked.Master_CartId = 101;
  parked.Master_DriverId = 1;
  parked.BuildingUID = 9;
  fresh.CartId = 2;
  fresh.Master_CartId = 201;
  fresh.Master_DriverId = 77;  // a bird that the player doesn't have
  fresh.BuildingUID = -1;
  // The bush is taken from the tables of the player's own village, so that the export recognises
  // it.
  const std::int32_t home = MapRows().GetMapMyVillageId();
  const auto bush = static_cast<std::uint16_t>(VillageRows().GetBushDatas(home).front()->BushId);

  // The file starts with the three bytes of the UTF-8 byte order mark. The user in the head is
  // fixed and doesn't come from the player who logged in.
  const std::string head = "\xEF\xBB\xBF[{\"UserID\":9999999999,\"Nickname\":\"슈퍼유저\",\"Level\":40,";
  // Clears what the login loaded, so the lists are written as empty arrays and not left out.
  GameData::Instance().Init();
  EXPECT_EQ(VillageData::Write(), head + R"("BuildingList":[],"Carts":[],"Bushes":[]}])");

  Proto_Unit driver;
  driver.UnitId = 1;
  driver.Level = 5;
  // The export looks up the driver's level among the player's units: driver 1 gives 5, while 77
  // isn't there and gives 0.
  Units().SetUnit(driver);
  Buildings().SetBuildingData({mill});
  Carts().SetCarts({parked, fresh});
  // 65535 is missing from the expected text: an id without a bush in the tables is not written.
  Bushes().SetUnlockedBushData({bush, 65535});
  // CartID in the file is the Master_CartId, so 101 and 201 appear, not 1 and 2.
  EXPECT_EQ(VillageData::Write(),
            head + R"("BuildingList":[{"UID":7,"BuildingId":1000,"Level":3,"Status":0,"Rotate":2,"X":11,"Y":4}],)" +
                R"("Carts":[{"BuildingUID":9,"CartID":101,"DirverID":1,"DriverLevel":5},)" +
                R"({"BuildingUID":-1,"CartID":201,"DirverID":77,"DriverLevel":0}],"Bushes":[)" + std::to_string(bush) +
                "]}]");
}

TEST_F(DebugTest, SavingTheVillageReportsSuccessOrFailureInTheLog) {
  simulation.CurrentDevice().IsDevelopment = true;
  Enter();
  App& app = App::current();
  const Path file = app.folders().data / "VillagData.json";
  const auto save = [] { World::current().findFirst<UIDebug>()->object().send("OnClickSave"); };
  save();
  EXPECT_EQ(app.files().read(file), VillageData::Write());

  // A folder with content now has the file's name, so the next save can't write there.
  ASSERT_TRUE(app.files().remove(file) && app.files().createFolder(file / "in the way"));
  std::vector<std::string> errors;
  const int listener = Log::addListener([&](LogLevel level, std::string_view line) {
    if (level == LogLevel::Error) errors.emplace_back(line);
  });
  ExpectError("VillagData.json");
  save();
  // Removed before the ASSERT below, which could leave the test early while the listener still
  // refers to the local list.
  Log::removeListener(listener);
  ASSERT_FALSE(errors.empty());
  EXPECT_TRUE(errors.back().starts_with("The village can't be saved"));
}

TEST_F(DebugTest, OnlyDifferencesInThreeResponsesAreReported) {
  simulation.CurrentDevice().IsDevelopment = true;
  Enter();
  const auto& player = Self();
  auto& check = *World::current().findFirst<CheckUserData>();
  // A copy of the local values, so any difference in a later answer is one that the test made
  // itself.
  GetUserDataResponse same;
  same.Level = static_cast<std::int32_t>(player.Level());
  same.Exp = static_cast<std::int32_t>(player.GetGoods(Currency::Exp));
  same.Gold = player.GetGoods(Currency::Gold);
  same.Gem = static_cast<std::int32_t>(player.GetGoods(Currency::Gem));
  same.BottleExp = static_cast<std::int32_t>(player.GetGoods(Currency::BottleExp));
  same.FriendPoint = static_cast<std::int32_t>(player.GetGoods(Currency::FriendPoint));
  GetUserDataResponse richer = same;
  // Adds 4294967296, which leaves the lower 32 bits as they were, so a comparison in 32 bits would
  // miss the difference.
  richer.Gold += 1ll << 32;

  const std::string red = "<color=#ff0000ff>", end = "</color>";
  const std::string report =
      red + "Gold is different local : " + std::to_string(same.Gold) + " Server : " + std::to_string(richer.Gold) + end;
  // The display shows a difference at the third answer in a row that has it. Two richer answers
  // stay silent and the equal one restarts the count; of the next four, the third and fourth are
  // reported. The last equal answer clears the line down to its colour tags.
  const struct {
    const GetUserDataResponse& Answer;
    std::string Line;
  } answers[]{{richer, red + end}, {richer, red + end}, {same, red + end}, {richer, red + end},
              {richer, red + end}, {richer, report},    {richer, report},  {same, red + end}};
  for (const auto& [answer, line] : answers) {
    check.Check(answer);
    EXPECT_TRUE(IsShown("UIFPSDisplay/Log"));
    EXPECT_EQ(World::current().findFirst<UIFPSDisplay>()->Log(), line);
  }
}

TEST_F(DebugTest, TheLogViewerShowsNewErrorsInRed) {
  simulation.CurrentDevice().IsDevelopment = true;
  Enter();
  UILogViewer::Open();
  // Enough lines to overfill the viewer, so the newest one is visible only if the list has
  // scrolled to its end.
  for (int i = 0; i < 300; ++i) Log::warning("turn ", i);
  Log::warning("a <b>squeaking</b> wheel");
  ExpectError("a broken axle");
  Log::error("a broken axle");
  // The tags are searched for as plain text, so the viewer must show them and not apply them.
  Until("a <b>squeaking</b> wheel");
  Wait(1);
  const auto colourOf = [&](const char* line) { return Player().screenReader().find(line)->get<Text>()->colour(); };
  EXPECT_TRUE(Player().screenReader().findTapPoint(*Player().screenReader().find("a broken axle")))
      << "the newest line is visible";
  // Red is tested as a relation, more than twice the green, and the warning must have less red
  // than the error.
  EXPECT_GT(colourOf("a broken axle").r, 2 * colourOf("a broken axle").g);
  EXPECT_LT(colourOf("a <b>squeaking</b> wheel").r, colourOf("a broken axle").r);
}

}  // namespace
}  // namespace talvora
