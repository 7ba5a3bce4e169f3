#include "apps/playthrough/facts/PlayerFacts.hpp"
#include "client/actions/social/Visits.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "tests/peers/player/ThreePlayers.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;
using ActionTypes = GameEventSystem::ActionTypes;

class VisitTest : public ThreePlayers {
 protected:
  static GameData& Data() { return GameData::Instance(); }
  static GameDataManager& Manager() { return GameDataManager::Instance(); }
  static void Count(ActionTypes type) { Data().IncreaseActionCount(type, -1, 1); }

  template <class Request>
  auto Do(std::int64_t userId) {
    const auto answer = game->Ask(About<Request>(userId));
    EXPECT_EQ(answer.ResultCode, 0) << answer.GetName() << ": " << answer.ErrorMessage;
    return answer;
  }
  const GameData::FriendTownDeco& Visit(std::int64_t userId) {
    EXPECT_TRUE(game->Await(Manager().RequestFriendTownDecoData(userId)));
    Count(ActionTypes::VillageVisitCount_OtherUser);
    return Data().FriendTownDecoData();
  }
  void LookIntoNest() { game->Await(Manager().RequestTownRecvGemList()); }
  std::int64_t CollectGems() {
    const std::int64_t before = Data().PlayerData().Gem();
    game->Await(Actions::CollectGems());
    return Data().PlayerData().Gem() - before;
  }

  static auto Describe() {
    auto facts = FactsOfPlayer();
    GameData& data = Data();
    facts["points left"] = data.TodayFPCount;
    facts["partings left"] = data.TodayDelFriendCount;
    facts["gems left"] = data.FriendReceiveGem().GetSendCount();
    facts["gems waiting"] = data.FriendReceiveGem().GetReceiveCount();
    facts["waiting friends"] = std::ssize(data.WaitFriends());
    for (const auto& each : data.Friends()) {
      facts["status of " + each->Name] = static_cast<std::int64_t>(each->EachOther);
      facts["points for " + each->Name] = each->IsCanReceive();
    }
    return facts;
  }
};

TEST_F(VisitTest, AVillageIsShownAsItStandsAndTheOwnOneStaysApart) {
  constexpr std::uint16_t Barn = 2400, Newspaper = 2900;
  std::uint16_t barnId = 0;
  ben.Change([&](PlayerRecord& record) {
    auto& buildings = record.Village.BuildingList;
    Proto_Building& barn = *std::ranges::find(buildings, Barn, &Proto_Building::BuildingId);
    barn.Level = 5;
    barn.Rotate = 3;
    barnId = barn.UID;
    std::ranges::find(buildings, Newspaper, &Proto_Building::BuildingId)->Status = 4;  // stored
    record.User.Level = 9;
  });
  RegisterGoodsRequest offer;
  offer.ItemId = 10000;
  offer.Amount = 5;
  offer.Price = 30;
  ben.Do(offer);

  GameData& data = StartGame();
  const auto own = Describe();
  const std::size_t buildings = data.BuildingDatas().size();
  const auto room = data.GetItemManager().GetMaterialItemInventoryEmptySpace();
  const auto& town = Visit(ben.Id);
  EXPECT_EQ(std::tuple(town.Nickname, town.Level, town.StandCount), std::tuple("Ben", 9, 1));
  EXPECT_FALSE(town.IsReceive) << "he is no friend";
  EXPECT_FALSE(town.Bushes.empty());
  EXPECT_EQ(data.GetBuildingData(town.Carts.at(0).BuildingUniqueId)->MasterDataBuilding()->Type,
            GameData::BuildingType::Parkinglot);
  EXPECT_EQ(data.BuildingDatas().size(), buildings - 1);
  EXPECT_EQ(data.GetBuildingData(barnId)->Level, 5);
  EXPECT_EQ(data.GetBuildingData(barnId)->RotateAngle, GameData::Building::Rotate{3});
  EXPECT_EQ(data.GetOwnBuilding(barnId)->Level, 1);
  EXPECT_EQ(data.GetItemManager().GetMaterialItemInventoryEmptySpace(), room);

  EXPECT_TRUE(Visit(Bram).IsReceive) << "from one village to the next";
  EXPECT_GT(data.BuildingDatas().size(), buildings) << "a character of level 12 has built";
  data.ClearFriendTownDeco();
  data.SetActionCount(ActionTypes::VillageVisitCount_OtherUser, -1, 0);
  EXPECT_EQ(Describe(), own);
}

TEST_F(VisitTest, GemsWaitInTheNestUntilTheServerHasHandedThemOver) {
  for (RemotePlayer* giver : {&cora, &ben}) giver->Do<AddFriendRequest>(ann.Id);
  cora.Do<TownSendGemRequest>(ann.Id);
  const auto& nest = StartGame().FriendReceiveGem();
  LookIntoNest();
  peers.Game().Faults.Add({.What = Fault::Kind::Result, .Value = 1, .Request = "TownRecvGemRequest"});
  EXPECT_EQ(CollectGems(), 0);
  EXPECT_EQ(nest.GetReceiveCount(), 1);
  peers.Game().Faults.Add({.What = Fault::Kind::Drop, .Request = "TownRecvGemRequest"});
  EXPECT_EQ(CollectGems(), 1) << "once, though she had to ask twice";
  EXPECT_EQ(CollectGems(), 0);

  ben.Do<TownSendGemRequest>(ann.Id);
  LookIntoNest();
  EXPECT_EQ(nest.GetReceiveCount(), 1);
  EXPECT_EQ(nest.Friends.at(0).Nickname, "Cora") << "the collected ones come first";
  ASSERT_EQ(game->Ask(TownRecvGemRequest()).Gem, 1);  // behind the back of her state
  EXPECT_EQ(CollectGems(), 0);
  EXPECT_EQ(nest.GetReceiveCount(), 0);
}

TEST_F(VisitTest, SomeVillagesHideOnePiggyADay) {
  std::vector<std::int32_t> counts;
  int villages = 0;
  for (std::int64_t id = 100; id < 140; ++id) {
    const RemotePlayer host(peers.Game(), id);
    const auto isThere = [&] { return ann.Do<FriendTownDecoDataRequest>(id).IsPiggyCapture; };
    const bool wasThere = isThere();
    if (counts.size() < 5) ++villages;
    EXPECT_EQ(isThere(), wasThere) << "to come again doesn't help";
    if (wasThere) counts.push_back(ann.Do<TownPiggyCaptureRequest>(id).TodayCaptureCount);
    EXPECT_FALSE(isThere());
    EXPECT_EQ(ann.Try<TownPiggyCaptureRequest>(id), NetworkResultCode::REQUEST_OUT_OF_SEQUENCE);
  }
  EXPECT_EQ(counts, (std::vector{1, 2, 3, 4, 5}));
  EXPECT_GT(villages, 5);
  EXPECT_EQ(ann.Lists().TodayPiggyCount, 0);
  EXPECT_EQ(ann.Do(UserDataRequest()).FriendPoint, 5) << "one for each piggy of a stranger";
}

TEST_F(VisitTest, ARestartShowsWhatADayAmongFriendsHasBrought) {
  ben.Do<AddFriendRequest>(ann.Id);
  ben.Do<EachOtherFriendRequest>(ann.Id);
  while (!ann.Do<FriendTownDecoDataRequest>(ben.Id).IsPiggyCapture) Pass(24h);
  ben.Do<TownSendGemRequest>(ann.Id);

  GameData& data = StartGame();
  data.AddFriend(Do<EachOtherFriendAcceptRequest>(data.WaitFriends().at(0)->UserId).Friend);
  data.RemoveWaitFriend(ben.Id);
  data.AddFriend(Do<AddFriendRequest>(cora.Id).Friend);
  Count(ActionTypes::FriendCount_All);
  Do<EachOtherFriendRequest>(cora.Id);
  data.GetFriend(cora.Id)->EachOther = GameData::Friend::EachOtherStatus::FriendRequest;
  Do<RemoveFriendRequest>(Juniper);
  data.RemoveFriend(Juniper);
  --data.TodayDelFriendCount;

  Do<GetFriendPointRequest>(cora.Id);
  data.PlayerData().SetGoods(Currency::FriendPoint, Do<RandomFriendGetFriendPointRequest>(ben.Id).FriendPoint);
  for (const std::int64_t id : {cora.Id, ben.Id}) data.GetFriend(id)->OnReceiveFriendPoint();
  data.TodayFPCount -= 2;

  LookIntoNest();
  EXPECT_EQ(CollectGems(), 1);
  ASSERT_TRUE(Visit(ben.Id).IsEachOtherFriend);
  EXPECT_TRUE(game->Await(Actions::CatchPiggy()));
  EXPECT_FALSE(Actions::CanCatchPiggy());
  Visit(Bram);
  EXPECT_TRUE(game->Await(Actions::SendGem()));
  EXPECT_FALSE(data.GetFriend(Bram)->IsCanSendGem);
  data.ClearFriendTownDeco();

  const auto before = Describe();
  EXPECT_EQ(before.at("friend points"), 2 + 3);
  EXPECT_EQ(before.at("gems left"), 9);
  StartGame();
  LookIntoNest();
  EXPECT_EQ(Describe(), before);
}

}  // namespace
}  // namespace talvora
