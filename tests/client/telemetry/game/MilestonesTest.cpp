/*
 * Plays the game against simulated servers and a simulated phone, triggers steps of a player's
 * progress, and compares the calls that reach the tracking services with exact, ordered lists. The
 * platform calls collect in one shared CallRecorder, and TakeCalls() empties it, so a comparison
 * covers what happened since the last take. Analytics lines go to the journal of LocalCloud
 * instead, and log records to the simulated server, so those are read separately. Three tests
 * begin with EnterSettled(), which logs in and throws away the calls of the login.
 */
#include "client/events/GameEventRunner.hpp"
#include "client/sdk/cloud/SDKTest.hpp"
#include "client/sdk/device/DeviceServices.hpp"
#include "client/sdk/platform/store/InAppItems.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/telemetry/milestones/AchievementMirror.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "engine/json/Json.hpp"
#include "peers/cloud/LocalCloud.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/LocalPhone.hpp"
#include "peers/platform/recorder/CallRecorder.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using Calls = std::vector<std::string>;

class MilestonesTest : public GameFixture {
 protected:
  // std::exchange hands over the collected calls and leaves an empty list, so a call is seen by
  // one comparison at most. A test that skips a take finds the older calls at the front of its
  // next list.
  static Calls TakeCalls() { return std::exchange(CallRecorder::Instance().Calls, {}); }
  // The order matters here: the player is prepared before the login asks for one, and the cloud
  // library is connected before onCreated() runs again, so that the login and all later analytics
  // lines find it. The last TakeCalls() lets the tests start from an empty list.
  void EnterSettled() {
    Servers().PrepareNextPlayer("like settled");
    simulation.StartedDevice();
    ASSERT_TRUE(LocalCloud::Instance().Connect(TestPaths::Programs()));
    SDKTest::Instance().onCreated();  // called again, because the first call found no library beside the test program
    Enter();
    TakeCalls();
  }
  // Returns the log server's records: level, body, and whether the record contains the player's id.
  Calls Records() {
    // Absent fields become empty strings, so an incomplete record shows up as a mismatch in the
    // comparison instead of being skipped.
    Calls lines;
    for (const std::string& text : Servers().GetLogRecords()) {
      const auto record = parseJson(text).value();
      lines.push_back(record.value("logLevel", "") + " " + record.value("body", "") +
                      (record.contains("UserID") ? " +user" : ""));
    }
    return lines;
  }
};

TEST_F(MilestonesTest, OnlyTheFirstStartIsReportedAsAnInstall) {
  App& app = simulation.StartedDevice().Game();
  const Path data = app.folders().data;
  // Written before Enter(), because the start picks the file up: one JSON object per line, which
  // come back below as "FATAL one" and "ERROR two" once the file is gone.
  app.files().write(data / "exception.txt", R"({"type":"FATAL","condition":"one"})"
                                            "\n"
                                            R"({"type":"ERROR","condition":"two"})"
                                            "\n");
  Enter();
  // The number is known only after the login, so the expected list is put together at run time.
  const std::string member = std::to_string(KIVOControlManager::Instance().GetMemberNo());
  // Whole lists are compared, so an extra, missing or reordered call fails as well. The "ad
  // Install" and "social event Install" lines belong to a first start and must not return in the
  // second list below.
  EXPECT_EQ(TakeCalls(),
            (Calls{"named init",
                   "named location off",
                   "named session",
                   "maker init",
                   "analytics session",
                   "ad started",
                   "named 1st_login",
                   "ad Install",
                   "social activate",
                   "social event Install",
                   "social event Open",
                   "maker user " + member,
                   "maker activation",
                   "named user " + member,
                   "named login",
                   "ad login",
                   "named guest_login",
                   "social app link",
                   "maker friends 2",
                   "game log login level=1",
                   "social event fb_mobile_complete_registration fb_registration_method=Completed Registration",
                   "named id_clear",
                   "ad id_clear"}));
  EXPECT_FALSE(app.files().exists(data / "exception.txt"));
  EXPECT_EQ(std::ranges::count_if(app.files().list(data), [](const auto& name) { return name.starts_with("log."); }),
            1);

  ExpectError("forced");
  // The same exception is thrown twice, but the records below hold "FATAL hook: forced" once, so a
  // repeated error must not be sent again.
  for (int i = 0; i < 2; ++i) runGuarded("hook", [] { throw std::runtime_error("forced"); });
  Wait(0.5);
  // Records made before the login carry no player id, which is why " +user" appears in just the
  // last two.
  EXPECT_EQ(Records(), (Calls{"INFO Skelda Init", "FATAL one", "ERROR two", "INFO performance log",
                              "FATAL hook: forced +user", "INFO Skelda Init-r +user"}));
  EventReceiver::Instance().OnCompleteFirstBushUnlock();
  EXPECT_EQ(TakeCalls(), (Calls{"named mission_02", "ad mission_02"}));

  Agree();
  // The milestone was already reported above, so this second call must leave no "named mission_02"
  // behind.
  EventReceiver::Instance().OnCompleteFirstBushUnlock();
  const Calls second = TakeCalls();
  // The list taken after Agree() has a new "social event Open", which shows that it covers another
  // start, so the missing once-only lines mean something.
  EXPECT_EQ(std::ranges::count(second, "social event Open"), 1);
  for (const char* once : {"named 1st_login", "ad Install", "social event Install", "named mission_02"})
    EXPECT_EQ(std::ranges::count(second, once), 0) << once;
}

TEST_F(MilestonesTest, MilestonesAreReportedAlsoAfterARestart) {
  EnterSettled();
  GameSystem::GameStop();
  // While the game is stopped, a level change must reach no service.
  Self().OnChangeLevel(9);
  EXPECT_EQ(TakeCalls(), Calls{});
  GameSystem::GameRestart();
  Until([] { return GameSystem::Instance().IsGameStart(); });
  // Drops the calls of the restart, so that the first row of the table is compared with its own
  // calls alone.
  TakeCalls();

  // Levels 2, 31 and 60 are reported to one service, while the others are milestones with more
  // receivers, and 50 has no "ad" line unlike 30. The jump from 7 to 30 reports 30 alone, with
  // nothing for the levels passed over.
  const std::pair<int, Calls> levels[]{
      {2, {"maker level 2"}},
      {3, {"social event 3LV", "maker level 3", "named 03LV", "ad 03LV"}},
      {7, {"social event 07LV", "maker level 7", "named 07LV", "ad 07LV"}},
      {30, {"token level3", "social event Achieved Level_30", "maker level 30", "named 30LV", "ad 30LV"}},
      {31, {"maker level 31"}},
      {50, {"token level5", "social event Achieved Level_50", "maker level 50", "named 50LV"}},
      {60, {"maker level 60"}}};
  for (const auto& [level, calls] : levels) {
    Self().OnChangeLevel(level);
    EXPECT_EQ(TakeCalls(), calls);
  }

  GameEventRunner& events = GameEventRunner::Instance();
  events.OnCompleteTutorial();
  events.OnCompleteBattleTutorial();
  events.OnCompleteMarketTutorial();
  EXPECT_EQ(TakeCalls(), (Calls{"token taught", "social event Completed Tutorial", "named 1st_tutorial_clear",
                                "ad 1st_tutorial_clear", "named battle_tutorial_clear", "ad battle_tutorial_clear",
                                "named mission_08", "ad mission_08"}));
  // TakeCalls() doesn't empty this journal, so a count of 1 means once since the connection, not
  // once since the last take.
  const Calls cloud = LocalCloud::Instance().Journal();
  for (const char* line : {"analytics Level_30", "analytics Level_50", "analytics Tutorial_End"})
    EXPECT_EQ(std::ranges::count(cloud, line), 1) << line;

  simulation.StartedDevice().Game().pause();
  simulation.StartedDevice().Game().resume();
  EXPECT_EQ(TakeCalls(), (Calls{"maker deactivation", "maker activation", "named session"}));
}

TEST_F(MilestonesTest, AnalyticsThatDidNotStartReceiveTheLoginButNoPauses) {
  Servers().PrepareNextPlayer("like settled");
  App& app = simulation.StartedDevice().Game();
  // Set before Enter(), which is when the result is used. The login still reports "maker
  // activation", but the pause and the return then leave just "named session", without the two
  // maker lines that end the previous test.
  CallRecorder::Instance().InitializeResult = 1;
  Enter();
  EXPECT_EQ(std::ranges::count(TakeCalls(), "maker activation"), 1);
  app.pause();
  app.resume();
  EXPECT_EQ(TakeCalls(), Calls{"named session"});
}

TEST_F(MilestonesTest, PurchasesAreReportedWithTheStoresPrice) {
  EnterSettled();
  // The price is given as text and in millionths: 2500000 / 1000000 = 2.50.
  InAppItems::Instance().AddItem("gems", "$2.50", "$", "USD", "2500000");
  EventReceiver& receiver = EventReceiver::Instance();
  // A failed purchase gives "purchase_cancel", the unknown item gives nothing, and "gems" gives
  // the four lines that follow.
  receiver.OnPurchase(false, "");
  receiver.OnPurchase(true, "unknown");
  receiver.OnPurchase(true, "gems");
  // A list with a reference is reported as one purchase: "unknown" is left out and the two "gems"
  // add up to 2 x 2.50 = 5.00.
  receiver.OnPurchase(Calls{"gems", "unknown", "gems"}, "R1");
  // The two changes together yield one first-purchase report per service, not two.
  for (const bool isFirst : {false, true}) Self().OnChangeIsFirstIAP(isFirst);
  EXPECT_EQ(TakeCalls(), (Calls{"social event purchase_cancel", "token bought 2.50 USD", "social purchase 2.5 USD",
                                "maker purchase gems 2.50 2.50 USD level 8", "game log payment level=8",
                                "named purchase 5.00 USD ref R1, gems 1 x 2.50 = 2.50, gems 1 x 2.50 = 2.50",
                                "social event first_purchase", "named 1st_purchase"}));

  // A price without a number must not stop the item from being added; it leaves a log record
  // instead, which is the newest one.
  InAppItems::Instance().AddItem("odd", "free", "$", "USD", "");
  EXPECT_TRUE(Records().back().starts_with("INFO onProductInfos - Price : free"));
}

TEST_F(MilestonesTest, AchievementsAreRevealedBeforeTheirProgressIsReported) {
  EnterSettled();
  // A reference into the simulated phone, so later reads see what the game has reported. The cast
  // throws if another kind of service is in use.
  auto& known = dynamic_cast<LocalPhone&>(*DeviceServices::Instance().Games).Achievements;
  Until([&] { return !known.empty(); });  // waits until the player's permanent achievements are revealed
  known["steps"].IsIncremental = true;
  known["steps"].TotalSteps = 20;
  // Reports the same amount for an achievement with steps and for one without, then waits for the
  // phone's answers. An amount of 5 is passed as the fraction 5 / 20 = 0.25, and 20 counts as
  // complete.
  const auto look = [&](int amount) {
    for (const char* id : {"steps", "plain"})
      AchievementMirror::Instance().ReportProgress({id, amount, amount / 20.f, amount == 20});
    Wait(0.1);
    return std::tuple(known["steps"].IsRevealed, known["steps"].CurrentSteps, known["plain"].IsUnlocked);
  };
  // The first report just reveals both achievements, even though the amount is complete. After
  // that 5 is stored, 3 is ignored because progress never goes back, and 20 fills the steps and
  // unlocks the plain one.
  EXPECT_EQ(look(20), std::tuple(true, 0, false));
  EXPECT_EQ(look(5), std::tuple(true, 5, false));
  EXPECT_EQ(look(3), std::tuple(true, 5, false));
  EXPECT_EQ(look(20), std::tuple(true, 20, true));
}

}  // namespace
}  // namespace talvora
