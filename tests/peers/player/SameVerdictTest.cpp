/*
 * Compares the client's checks with the server's verdicts for five kinds of players, each in eight
 * states. EnterState changes the server's record and then loads the client from it, so both judge
 * the same data. The Try functions then collect verdicts in `tries_`, which is checked at the end.
 */
#include "tests/peers/player/SameVerdictTest.hpp"

#include "client/actions/social/Guild.hpp"
#include "client/actions/trade/Market.hpp"
#include "client/actions/trade/Stand.hpp"
#include "client/state/quests/NewbieQuestState.hpp"
#include "client/state/trade/MarketManager.hpp"

namespace talvora::Actions {

// Loads the prepared player, with random changes if `isShuffled`. Fetches the same data as the game's screens.
void SameVerdictTest::EnterState(bool isShuffled) {
  // The record must be changed before EnterGame, since the client takes its state from it there.
  if (isShuffled) {
    Change(self_, [this](PlayerRecord& player) {
      ShuffleVillage(player);
      ShuffleCarts(player);
      ShuffleTrade(player);
      ShuffleCommunity(player);
    });
  }
  EnterGame(self_);
  GameClient& game = GameOf(self_);
  game.Await(FetchOwnGuild());
  game.Await(FetchGuildMissions());
  game.Await(NewbieQuests().RequestNewbieQuestList(true));
  game.Await(FetchOwnStand());
  game.Await(FetchStand(Bob));
  game.Await(FetchMarket());
  if (auto* market = MarketManager::Instance().Get())
    for (const std::int32_t goodId : market->GetMarketItemIdList()) game.Await(BuyAtMarket(goodId, 2));
}

TEST_F(SameVerdictTest, IsReturnedByClientAndServerForEachAction) {
  constexpr int States = 8, Rounds = 8;
  for (const std::string name : {"new", "settled", "grown", "gatherer", "roamer"}) {
    SCOPED_TRACE(name);
    ++self_;
    peers.PrepareNextPlayer("like " + name);
    // State 0 is the prepared player without changes; the other seven are shuffled.
    for (int state = 0; state < States; ++state) {
      EnterState(state > 0);
      for (int round = 0; round < Rounds; ++round) {
        Timer::SyncWithServer(static_cast<std::uint64_t>(peers.Game().Now() + 1));
        TryVillage();
        TryCamps();
        TryCarts();
        TryTrade();
        TryCommunity();
        TryQuests();
        TryMap();
        TryDungeon();
      }
    }
  }
  // A request needs both a grant and a refusal, otherwise one side of the comparison was never
  // tested.
  for (const auto& [request, reasons] : tries_)
    EXPECT_TRUE(reasons.contains(Reason::None) && reasons.size() > 1) << request << " got the same verdict every time";
  // A request that was never tried gets an empty entry here, and so fails.
  EXPECT_TRUE(tries_["BushUnlockRequest"].contains(Reason::CartRoom));
  EXPECT_TRUE(tries_["StartAutoPlayRequest"].contains(Reason::Cargo));
}

}  // namespace talvora::Actions
