/*
 * Drives GameEventRunner with a few designed events and checks when they run, end, fail or wait
 * for the server. Most tests add events and let frames pass. Two of them disable and enable the
 * runner instead, which makes it run at once without a frame. Since no server answers, a request
 * that has been sent stays pending, and the tests can look at the runner in that state.
 */
#include "client/events/GameEventRunner.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "tests/client/events/ScriptTest.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

// No server responds here. Tests with the local server cover the responses.
class GameEventRunnerTest : public ScriptTest {
 protected:
  GameEventRunnerTest() {
    // Phoenix adds itself again in each run, and Broken counts a talk before it fails, so the
    // counts show how often each of them ran. Each event uses its own key for TALK.
    design(R"(
event Step 10018 Tutorial
  private Main
    wait @Go
    add Battle
event Battle 10019 Tutorial
  private Main
    end tutorial
event Phoenix 901 Triggers
  private Main
    count TALK, 0, 1
    add Phoenix
event Broken 902 Triggers
  private Main
    count TALK, 1, 1
    add 777
event Stubborn 903 RandomQuest
  private Cancel
    check @Go
event Asking 904 Triggers
  private Main
    add Secret
event Secret 905 Triggers server
event Parent 906 Triggers
  private Main
    add Stillborn
event Stillborn 907 Triggers
  private Initialize
    count TALK, 2, 1
    delay $Missing
)");
    const std::string guid = "01234567-89ab-cdef-0123-456789abcdef";
    NetworkManager::Instance().Init("http://127.0.0.1:1", 42);
    NetworkManager::Instance().SetGeneralSessionInfo(guid, guid);
    runner().SetEnabled(true);
  }
  GameEventRunner& runner() { return GameEventRunner::Instance(); }
  std::int64_t talks(std::int32_t key) { return History().GetActionCount(GameEventSystem::ActionTypes::TALK, key); }
};

TEST_F(GameEventRunnerTest, TutorialEventsRunWhileTheirTypeIsActive) {
  int milestones = 0;
  runner().OnCompleteBattleTutorial.Add([&] { ++milestones; });
  runner().OnCompleteTutorial.Add([&] { ++milestones; });
  runner().AddEvent(10018);
  runner().SetGlobalVariable("Go", true);
  // Go is already set, so the inactive type is all that keeps the step from running.
  frames(2);
  EXPECT_FALSE(Quests().TutorialCompleted_10018());

  runner().Activate(GameEventRunner::EventTypes::Tutorial);
  frames(1);
  EXPECT_TRUE(events().All().empty()) << "the next step runs in the same frame";
  EXPECT_TRUE(Self().IsEventStart);
  // One milestone comes from the end of the battle tutorial and one from the end of the whole
  // tutorial.
  EXPECT_EQ(milestones, 2);

  runner().AddEvent(10018);
  runner().RemoveEvents(10018);
  frames(1);
  EXPECT_TRUE(Quests().TutorialCompleted_10018());
  EXPECT_EQ(milestones, 2) << "the event was removed, not completed";
}

TEST_F(GameEventRunnerTest, EndlessAndBrokenEventsDoNotStopOthers) {
  ExpectLoggedError("there is no event 777");
  int errors = 0;
  // The listener adds 1 for each logged error. It refers to a local variable and therefore has to
  // be removed before the test ends.
  const int listener = Log::addListener([&](LogLevel level, std::string_view) { errors += level == LogLevel::Error; });
  runner().AddEvent(902);
  runner().AddEvent(901);
  frames(2);
  Log::removeListener(listener);
  // Phoenix would go on forever within a frame, but the runner stops after MaxPasses passes, so
  // two frames give twice that number.
  EXPECT_EQ(talks(0), 2 * GameEventRunner::MaxPasses);
  // Broken is not tried again in the second frame.
  EXPECT_EQ(talks(1), 1);
  EXPECT_EQ(errors, 1);
}

TEST_F(GameEventRunnerTest, AnEventThatFailsToInitializeIsTriedOnceAndUsesNoSerial) {
  ExpectLoggedError("there is no variable Missing");
  const std::int32_t serial = add(906)->Serial;
  frames(3);
  // Stillborn counts a talk and then fails at its delay. The count stays at 1 over three frames,
  // so Parent doesn't add it again.
  EXPECT_EQ(talks(2), 1);
  EXPECT_EQ(events().GenerateSerial(), serial + 1);
}

TEST_F(GameEventRunnerTest, ACancellationWaitsForItsScript) {
  const std::int32_t serial = add(903)->Serial;
  EXPECT_TRUE(runner().CancelEvent(serial, {}));
  // A second request for the same event is refused while the first is under way.
  EXPECT_FALSE(runner().CancelEvent(serial, {}));
  frames(2);
  // Go is not set yet, so the check in the Cancel block fails and nothing is sent to the server.
  EXPECT_FALSE(runner().IsWaiting());

  runner().SetGlobalVariable("Go", true);
  runner().AddEvent(901);
  // Enabling the runner again makes it run at once. Now the Cancel block succeeds and the request
  // goes out, before the newly added Phoenix gets a turn.
  runner().SetEnabled(false);
  runner().SetEnabled(true);
  EXPECT_TRUE(runner().IsWaiting());
  EXPECT_TRUE(runner().HasEvent(903)) << "the event stays until the server confirms";
  EXPECT_EQ(talks(0), 0) << "no event runs while an answer is pending";

  GameData::Instance().Init();
  EXPECT_FALSE(Game().Reporter().IsBusy()) << "nothing is pending after the game is entered again";
}

TEST_F(GameEventRunnerTest, OnlyTheLastCompletionOfAPassWaitsForTheServer) {
  std::vector<std::int32_t> told;
  for (int i = 0; i < 2; ++i) {
    const std::int32_t serial = add(904)->Serial;
    runner().SetEventCompletionHandler(serial, [&told, serial] { told.push_back(serial); });
  }
  runner().SetEnabled(false);
  runner().SetEnabled(true);
  // Only the first event's handler has been called. The second event has left the list, too, but
  // its handler waits for the answer.
  EXPECT_EQ(told, std::vector{1});
  EXPECT_TRUE(runner().IsWaiting());
  EXPECT_TRUE(events().All().empty());
  // The two Asking events have the serials 1 and 2, and the two Secret events they add use up 3
  // and 4.
  EXPECT_EQ(events().GenerateSerial(), 5) << "the server's own events use up serials, too";
}

}  // namespace
}  // namespace talvora
