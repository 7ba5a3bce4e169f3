#include "apps/playthrough/facts/PlayerFacts.hpp"
#include "client/actions/trade/Stand.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/GameDataManager.hpp"
#include "peers/player/Guilds.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"
#include "tests/peers/player/ScriptedPlayer.hpp"

namespace talvora {
namespace {

class RestartTest : public PlayerServerTest {
 protected:
  void SetUp() override {
    PlayerServerTest::SetUp();
    client.Ask(UserDataRequest());  // creates the player
    Change([](PlayerRecord& player) {
      player.User.Level = 30;
      player.User.Gold = 2'000'000;
      player.User.Gem = 20'000;
      player.User.EventStart = 1;
      player.Inventory.MaterialList.clear();
      for (const std::int32_t material : {10000, 10001, 10002, 10003, 10004, 10005, 10006}) {
        Proto_UserInventoryItem& item = player.Inventory.MaterialList.emplace_back();
        item.Id = material;
        item.Amount = 400;
      }
      player.Piggies.BabyList.front().Amount = 40;
    });
  }

  // Ends the game at any moment and starts it again. Repeats the start until all deferred requests are sent.
  void Restart() {
    game.reset();
    game = std::make_unique<GameClient>(peers.GameUrl(), Member, home, PeerSettings().TicketSecret);
    loadSampleTables();
    int result = -1;
    for (int attempt = 0; attempt < 20 && result != 0; ++attempt) result = game->LogIn();
    ASSERT_EQ(result, 0);
    Timer::SyncWithServer(static_cast<std::uint64_t>(game->login.ServerTime));

    peers.Game().Faults.Clear();
    game->lastError = {};
    bool isReady = false;
    GameDataManager::Instance().Init([&] { isReady = true; });
    game->StepUntil([&] { return isReady || HasStopped(); });
    ASSERT_TRUE(isReady) << "code " << game->lastError.second;
    ASSERT_TRUE(game->Await(Actions::FetchOwnStand()));
    peers.Game().Faults.Add({.What = Fault::Kind::Drop, .Times = 0, .OneIn = 10});
  }

  // True after an error that leaves the player no choice but a restart.
  bool HasStopped() const { return game->lastError.first != Error::None; }

  void Pass(std::int64_t seconds) {
    peers.Game().SkipTime(std::chrono::seconds(seconds));
    Timer::SyncWithServer(static_cast<std::uint64_t>(peers.Game().Now()));
    for (int frame = 0; frame < 12; ++frame) game->app->step(0.01f);  // finishes at most one job per queue and frame
  }

  const std::filesystem::path home = GameClient::NewHome(Member + 1);
  std::unique_ptr<GameClient> game;
};

// The player's state must be the same after a restart, although requests were delayed and answers were lost.
TEST_F(RestartTest, KeepsThePlayersState) {
  // Use --gtest_random_seed=N to play another game.
  Random random(static_cast<std::uint64_t>(GTEST_FLAG_GET(random_seed)));
  ScriptedPlayer player(random);
  Restart();
  int done = 0;
  for (int day = 0; day < 20 && !HasFatalFailure(); ++day) {
    for (int turn = 0; turn < 80; ++turn) {
      if (turn % 10 == 0) Pass(random.range(std::int64_t{0}, std::int64_t{3000}));
      if (!HasStopped()) done += player.Act(*game) ? 1 : 0;
      if (HasStopped()) Restart();
    }
    // The client may still be claiming the reward of a new level.
    game->StepUntil([this] { return NetworkManager::Instance().IsIdle() || HasStopped(); });
    if (HasStopped()) Restart();
    const auto before = FactsOfPlayer();
    Restart();
    EXPECT_EQ(DescribeDifferences(before, FactsOfPlayer()), "") << "on day " << day;
    if (HasFailure()) return;
  }
  EXPECT_GT(done, 300);
  peers.Game().RunAs(Member, [](Session& session) {
    EXPECT_GE(RequireGuildAsMaster(session).Stars, 100) << "the player has donated";
  });
}

}  // namespace
}  // namespace talvora
