#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

// `yesterday.db` is the store of a server of December 2026. Clover has played there: a fight, a market and several
// works are under way, he has a guild, a boost and a purchase, and he has visited Bram.
class StoredPlayerTest : public ::testing::Test {
 protected:
  static constexpr std::int64_t Clover = 79744633427354, Bram = 900000000000000001;

  static PeerSettings Settings(const std::filesystem::path& store) {
    std::filesystem::copy_file(Places::Sources() / "tests/peers/player/yesterday.db", store);
    PeerSettings settings = PlayerServerTest::Settings();
    settings.Store = store.string();
    settings.Clock = std::make_shared<SetClock>(WallClock::Time(std::chrono::seconds(1'798'419'688)));
    return settings;
  }

  TestFolder folder;
  Peers peers{Settings(folder.path / "store.db")};
  GameClient client{peers, Clover};
};

TEST_F(StoredPlayerTest, APlayerOfYesterdayIsStillHimself) {
  SCOPED_TRACE(
      "Players who are stored already are locked out. Put a new field at the end of a StoredFields, such as "
      "PlayerRecord::Fields(), and leave the records of the protocol that it holds, such as Proto_Cart, as they were.");
  const auto look = [](Session& session) {
    const PlayerRecord& player = session.State<PlayerRecord>();
    EXPECT_EQ(player.User.Level, 10);
    ASSERT_EQ(player.Garage.Carts.size(), 2u);
    EXPECT_EQ(player.Garage.Carts[1].Status, 1);
    ASSERT_EQ(player.Battles.BattleFields.size(), 1u);
    EXPECT_EQ(player.Battles.BattleFields.begin()->second.Units.size(), 1u);
    EXPECT_EQ(player.LastHost, Bram);  // the last field of that day
  };
  EXPECT_NO_THROW(peers.Game().As(Clover, look));
  ASSERT_EQ(client.LogIn(), 0);
  EXPECT_EQ(RefusedAtStart(client), "");
}

}  // namespace
}  // namespace talvora
