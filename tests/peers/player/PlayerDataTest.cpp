#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/state/GameDataManager.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

class PlayerDataTest : public PlayerServerTest {};

TEST_F(PlayerDataTest, ANewPlayerGetsTheStartingVillageAndGoods) {
  const auto user = client.Ask(UserDataRequest());
  EXPECT_EQ(user.ResultCode, 0);
  EXPECT_EQ(user.MemberNo, Member);
  EXPECT_EQ(user.Level, 1);
  EXPECT_GT(user.Gold, 0);

  const auto village = client.Ask(BuildingDataRequest());
  const SampleWorld world = SampleWorld::load(Settings().World);
  EXPECT_EQ(village.BuildingList.size(), world.startBuildings().size());

  const auto garage = client.Ask(GetAllCartListRequest());
  ASSERT_EQ(garage.Carts.size(), 1u);
  EXPECT_GT(garage.Carts[0].BuildingUID, 0) << "the cart is parked";
  EXPECT_FALSE(garage.Loadeds.empty());
  EXPECT_FALSE(client.Ask(InventoryDataRequest()).MaterialList.empty());
  EXPECT_FALSE(client.Ask(UnitDataRequest()).UnitList.empty());
  EXPECT_FALSE(client.Ask(PiggyDataRequest()).BabyList.empty());
  EXPECT_FALSE(client.Ask(BushDataRequest()).Bushes.empty());
}

TEST_F(PlayerDataTest, EveryStartUpRequestIsAnswered) { EXPECT_EQ(RefusedAtStart(client), ""); }

TEST_F(PlayerDataTest, NoticesAreInThePlayersLanguage) {
  const auto first = [&] { return client.Ask(InGameNoticeListRequest()).Data.Data.at(0).Notice; };
  EXPECT_TRUE(first().starts_with("Welcome to Talvora!")) << first();
  SetNationRequest korean;
  korean.nation = "KOR";
  client.Ask(korean);
  EXPECT_TRUE(first().starts_with("탈보라에 오신 것을 환영해요!")) << first();
}

TEST_F(PlayerDataTest, NicknamesMustBeValidAndUnique) {
  const auto choose = [](GameClient& who, const char* name) {
    NicknameSetUpRequest request;
    request.Nickname = name;
    return who.Ask(request).ResultCode;
  };
  for (const char* name : {"", "a", "ninechars", "a b", "a-b"}) EXPECT_EQ(choose(client, name), 8192) << name;
  EXPECT_EQ(choose(client, "Rosa"), 0);
  EXPECT_EQ(client.Ask(UserDataRequest()).Nickname, "Rosa");
  EXPECT_EQ(choose(client, "Rosa"), 0) << "the player already has this name";

  GameClient other(peers, Member + 1);
  ASSERT_EQ(other.LogIn(), 0);
  for (const char* name : {"Rosa", "ｒｏｓａ", "NOtice", "ＧＭ"}) EXPECT_EQ(choose(other, name), 8193) << name;
}

}  // namespace
}  // namespace talvora
