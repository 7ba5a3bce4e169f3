/*
 * Plays scripts in a simulation of the client and its servers and checks that wrong states make
 * them fail with a useful message. A TestSimulation keeps its game between calls of `Play`, so the
 * steps of a test build on each other, and a provoked fault has to be undone before the next step.
 * Some tests change the client's state directly, behind the server's back, to see whether `agree`
 * notices.
 */
#include <gtest/gtest.h>

#include "apps/playthrough/facts/PlayerFacts.hpp"
#include "apps/playthrough/runner/Playthrough.hpp"
#include "client/actions/trade/Stand.hpp"
#include "client/foundation/time/Scheduler.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/trade/StandState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/platform/TcpSocket.hpp"
#include "engine/ui/widgets/Text.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/SampleIds.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora::playthrough {
namespace {

struct TestSimulation {
  // Returns the failure's message; empty if the script passes.
  std::string Play(const std::string& script) {
    // Only a ScriptFailure becomes a message. Other exceptions leave this function and fail the
    // test by themselves.
    try {
      PlayThrough(script, simulation, report);
      return "";
    } catch (const ScriptFailure& failure) {
      return failure.what();
    }
  }
  // A script that passes gives an empty message, which doesn't contain `part`, so an unexpected
  // success counts as a failure here too.
  testing::AssertionResult FailsWith(const std::string& script, const std::string& part) {
    const std::string failure = Play(script);
    return testing::AssertionResult(failure.find(part) != failure.npos) << script << " ends with: " << failure;
  }

  // Declared before the simulation, which uses its path, and therefore removed after it.
  TestFolder scratch;
  Simulation simulation{{.World = TestPaths::World(), .Content = TestPaths::PackedContent(), .Scratch = scratch.path}};
  std::ostringstream report;
};

// Every play-through file is a test of its own. These tests check that a play-through can fail.
TEST(PlaythroughTest, FailsOnErrorsThatTheScriptDoesNotAllow) {
  TestSimulation test;
  ASSERT_EQ(test.Play("unguided\nplayer new"), "");

  ExpectLoggedError("the barn burns");
  Log::error("the barn burns");
  // The script starts with an empty line to show that the message counts empty lines too.
  EXPECT_TRUE(test.FailsWith("\nwait 1", "line 2, wait 1: an error was logged: the barn burns"));
  EXPECT_EQ(test.Play("allow error barn"), "");
  Log::error("the barn burns");
  // The permission was given in an earlier script and still holds in this one.
  EXPECT_EQ(test.Play("wait 1"), "");

  Text& label = *World::current().findFirst<Text>();
  // A word of capitals and underscores counts as a key without a text. "OK, a_b" has both, but not
  // in one word, so it passes and the label no longer disturbs the next steps.
  label.setText("You need NO_SUCH_KEY first");
  EXPECT_TRUE(test.FailsWith("wait 0", "shows the key NO_SUCH_KEY"));
  label.setText("OK, a_b");

  EXPECT_TRUE(test.FailsWith("tap Thunder_Tree", ", LightningTree, "));
  EXPECT_TRUE(test.FailsWith("expect has bird Goose level 7", "level 1"));
  // An unknown name fails even with the count 0. Otherwise a misspelled item would pass as one
  // that the player doesn't have.
  EXPECT_TRUE(test.FailsWith("expect has item Moonstone 0", "there is no item"));
  EXPECT_TRUE(test.FailsWith("expect has glod 0", "no player value \"glod\""));
  // A building that the player doesn't own is different from an unknown name: its level is 0.
  EXPECT_EQ(test.Play("expect has \"building 999 level\" 0"), "");

  UIManager::Instance().SetActiveUINetwork(true);
  EXPECT_TRUE(test.FailsWith("roam 1 1", "the wait sign doesn't disappear"));
  UIManager::Instance().InitUINetwork();

  Object& veil = World::current().create("Veil");  // its dim stays until this test hides it
  // The dim appears only after a delay, so that it comes up while the script is already roaming.
  Scheduler::CallWaitForSeconds(
      0.1f, [] { UIManager::Instance().ShowDim(*World::current().find("Veil"), UIDimType::Full, Layer::Loading); });
  EXPECT_TRUE(test.FailsWith("roam 5 1", "a dim doesn't disappear"));
  UIManager::Instance().HideDim(veil);

  // Only the client gets these gems, so the server's count differs.
  Self().IncreaseGoods(Currency::Gem, 3, false, false);
  EXPECT_TRUE(test.FailsWith("agree", "gems: the client held"));
  ASSERT_EQ(test.Play("enter"), "");

  NetworkManager::Instance().AppendLazyRequest(SetPushRequest());
  EXPECT_TRUE(test.FailsWith("fault result 8192 for SetPushRequest\nagree", "the game was stopped"));
}

TEST(PlaythroughTest, PlaysConditionalRepeatedAndNamedBlocks) {
  TestSimulation test;
  // Nothing inside `shop` closes the window. Its `while` loop ends because the `whenever` block
  // taps Close as soon as UIShop is there, also in the middle of another block.
  const std::string script = R"(unguided
player new
  gold 900
whenever UIShop
  tap UIShop/Close
  until gone UIShop
define shop
  tap ButtonStore
  until UIShop
  if has gold 0
    fault nothing
  while UIShop
    wait 0.1
do shop
do shop
expect has gold 900
)";
  ASSERT_EQ(test.Play(script), "");
  EXPECT_TRUE(test.FailsWith("while UIMain\n  wait 0", "the loop doesn't end"));
  // A block is known only in the script that defines it, unlike an allowed error.
  EXPECT_TRUE(test.FailsWith("do shop", "there is no block"));
}

TEST(PlaythroughTest, AgreeListsTheDifferencesBetweenClientAndServer) {
  constexpr std::int32_t DoubleWisdom = 1;
  TestSimulation test;
  ASSERT_EQ(test.Play("player grown\n  neighbours quiet"), "");
  Actions::Offer({.ItemId = sample::Timber, .Amount = 3, .Price = 15});
  ASSERT_EQ(test.Play("wait 1\nagree\nexpect has \"offer 0 price\" 15"), "");

  // Each of these four changes is made in the client alone, and `agree` has to list them all
  // instead of stopping at the first.
  Stands().GetStandSlot(0)->Price = 16;
  Self().AddBuff(DoubleWisdom, Timer::GetUnixTime() + 3600);
  Maps().GetMapInfo(sample::MossyHollow).SetCartPosition({5, 0, 0});
  Quests().GetActiveQuests().at(0)->RewardGold += 1;
  // By now the player has an offer and a buff, so their fact names are checked as well.
  for (const auto& [name, value] : FactsOfPlayer()) EXPECT_TRUE(IsFactName(name)) << name;
  const std::string failure = test.Play("agree");
  for (const char* fact : {"offer 0 price:", "buff 1:", " x: the client held 5", "quest 1 gold:"})
    EXPECT_NE(failure.find(fact), failure.npos) << fact << " is not in " << failure;
}

TEST(PlaythroughTest, AKilledGameSavesNothing) {
  TestSimulation test;
  // "kill" has to come first: once "quit" has saved the value, it would be found after either
  // ending.
  for (const auto& [ending, isSaved] : {std::pair("kill", false), std::pair("quit", true)}) {
    // Fetched anew in each round, because `start` replaces the game of the round before.
    App& game = test.simulation.StartedDevice().Game();
    game.preferences().setInteger("Unsaved", 1);
    ASSERT_EQ(test.Play(ending + std::string("\nstart")), "");
    EXPECT_EQ(App::current().preferences().has("Unsaved"), isSaved) << ending;
  }
}

TEST(PlaythroughTest, TheSameSeedPlaysTheSameGame) {
  const auto play = [](int seed) {
    TestSimulation test;
    EXPECT_EQ(test.Play("seed " + std::to_string(seed) + "\nunguided\nplayer new\nroam 30 4"), "");
    // The next random bits are compared too. They differ if one run drew more numbers than the
    // other, even if both games look the same.
    return std::tuple(test.simulation.FrameCount(), test.report.str(), FactsOfPlayer(),
                      Timer::GetUnixMillisecondsTime(), Self().MemberId, App::current().random().bits());
  };
  EXPECT_EQ(play(5), play(5));
}

TEST(PlaythroughTest, TheChatServersActionsTakeEffectInTheNextFrame) {
  TestSimulation test;
  const auto socket = test.simulation.StartedDevice().Game().sockets().makeTcpSocket();
  // Repeated because an effect that comes a frame late might show up in only some of the rounds.
  for (int round = 0; round < 20; ++round) {
    bool isClosed = false;
    socket->connect("127.0.0.1", test.simulation.Servers().Chat().Port(), {});
    test.simulation.Frame();
    ASSERT_TRUE(socket->connected());
    // Nothing is sent to this socket, so the pending call ends when the server closes the
    // connection.
    socket->receive(1, [&](const SocketResult&, std::span<const std::uint8_t>) { isClosed = true; });
    ASSERT_EQ(test.Play("fault chat"), "");
    test.simulation.Frame();
    ASSERT_TRUE(isClosed);
  }
}

}  // namespace
}  // namespace talvora::playthrough
