#include "client/protocol/messages/gameplay/Gamble.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "peers/platform/tickets/Ticket.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

// `yesterday.db` was written by a server in December 2026. The player Clover has a fight, a market and several jobs in
// progress, a guild, a boost and a purchase, and has visited Bram.
class StoredPlayerTest : public ::testing::Test {
 protected:
  static constexpr std::int64_t Clover = 79744633427354, Bram = 900000000000000001;

  static PeerSettings Settings(const std::filesystem::path& store) {
    std::filesystem::copy_file(TestPaths::Sources() / "tests/peers/player/yesterday.db", store);
    PeerSettings settings = PlayerServerTest::Settings();
    settings.Store = store.string();
    settings.Clock = std::make_shared<SetClock>(WallClock::Time(std::chrono::seconds(1'798'419'688)));
    return settings;
  }

  TestFolder folder;
  Peers peers{Settings(folder.path / "store.db")};
  GameClient client{peers, Clover};
};

TEST_F(StoredPlayerTest, AStoredPlayerCanStillBeLoaded) {
  SCOPED_TRACE(
      "The server can't load existing players any more. Add new fields at the end of a StoredFields, such as "
      "PlayerRecord::Fields(), and don't change the protocol's records in it, such as Proto_Cart.");
  const auto look = [](Session& session) {
    const PlayerRecord& player = session.State<PlayerRecord>();
    EXPECT_EQ(player.User.Level, 10);
    ASSERT_EQ(player.Garage.Carts.size(), 2u);
    EXPECT_EQ(player.Garage.Carts[1].Status, 1);
    ASSERT_EQ(player.Battles.BattleFields.size(), 1u);
    EXPECT_EQ(player.Battles.BattleFields.begin()->second.Units.size(), 1u);
    EXPECT_EQ(player.LastHost, Bram);  // the last field that existed then
  };
  EXPECT_NO_THROW(peers.Game().RunAs(Clover, look));
  ASSERT_EQ(client.LogIn(), 0);
  EXPECT_EQ(RefusedAtStart(client), "");
}

TEST_F(StoredPlayerTest, APlayerWithEnoughExperienceLevelsUpAtTheStart) {
  peers.Game().RunAs(Clover, [](Session& session) { session.State<PlayerRecord>().User.Exp = 2000; });
  ASSERT_EQ(client.LogIn(), 0);
  const UserDataResponse user = client.Ask(UserDataRequest());
  EXPECT_EQ(user.Level, 11);
  EXPECT_LT(user.Exp, 1000);
}

TEST_F(StoredPlayerTest, DeletingTheProgressKeepsTheRecordOfPurchases) {
  ASSERT_EQ(client.LogIn(), 0);
  ASSERT_EQ(client.Ask(ChallengeGambleRequest()).ResultCode, 0);
  ASSERT_EQ(client.Ask(UserLeaveRequest()).ResultCode, 0);
  EXPECT_EQ(client.Ask(UserDataRequest()).Level, 1);
  EXPECT_NE(client.Ask(ProcessGambleRequest()).ResultCode, 0)
      << "the gamble was paid for before the player started again";

  const PaidItem gems{1'798'419'607, "talvora.gem_pinch"};
  ItemDeliveryRequest claim;
  claim.transactionId = 77;
  claim.itemDeliverySequences = {gems.Sequence};
  claim.log.infos.emplace_back().providerProductId = gems.ProductId;
  claim.deliveryReceipt = IssueReceipt(PeerSettings().TicketSecret, Clover, claim.transactionId, {&gems, 1});
  const auto answer = client.Ask(claim);
  EXPECT_EQ(answer.ResultCode, 0);
  EXPECT_TRUE(answer.RewardInfos.empty()) << "the player already has the gems";
}

}  // namespace
}  // namespace talvora
