/*
 * Runs client actions against a server and checks that visits, gems, points and friendships end up
 * the same in the client's state and on the server. Visit and CollectGems go through the client
 * and update its state, whereas Do only asks the server, so a test that uses Do has to bring
 * Friends(), Self() or History() up to date by itself. Describe condenses that state into named
 * facts, which are compared before and after a visit or a restart. The client plays as Ann, while
 * Ben and Cora act as remote players.
 */
#include "apps/playthrough/facts/PlayerFacts.hpp"
#include "client/actions/social/Visits.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "tests/peers/player/ThreePlayers.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;
using ActionTypes = GameEventSystem::ActionTypes;

class VisitTest : public ThreePlayers {
 protected:
  static GameDataManager& Manager() { return GameDataManager::Instance(); }
  // For requests sent with Do, which leave History() alone. The -1 is the same key that the tests
  // pass to GetActionCount and SetActionCount.
  static void Count(ActionTypes type) { History().IncreaseActionCount(type, -1, 1); }

  template <class Request>
  auto Do(std::int64_t userId) {
    auto answer = game->Ask(About<Request>(userId));
    // An ASSERT can't be used in a function that returns a value, so a refused request is reported
    // and its answer returned nevertheless.
    EXPECT_EQ(answer.ResultCode, 0) << answer.GetName() << ": " << answer.ErrorMessage;
    return answer;
  }
  // The result refers to the data in Friends(), so check a town before the next visit or
  // ClearFriendTownDeco changes it.
  const FriendState::FriendTownDeco& Visit(std::int64_t userId) {
    EXPECT_TRUE(game->Await(Actions::Visit(userId)));
    return Friends().FriendTownDecoData();
  }
  void LookIntoNest() { game->Await(Manager().RequestTownRecvGemList()); }
  // Returns the change of the client's balance, so 0 can mean an empty nest as well as a refused
  // request.
  std::int64_t CollectGems() {
    const std::int64_t before = Self().Gem();
    game->Await(Actions::CollectGems());
    return Self().Gem() - before;
  }

  static auto Describe() {
    auto facts = FactsOfPlayer();
    facts["points left"] = Friends().TodayFPCount;
    facts["partings left"] = Friends().TodayDelFriendCount;
    facts["gems left"] = Friends().FriendReceiveGem().GetSendCount();
    facts["gems waiting"] = Friends().FriendReceiveGem().GetReceiveCount();
    facts["waiting friends"] = std::ssize(Friends().WaitFriends());
    // The friends' names are part of the keys, so a friend who was added or lost makes two
    // descriptions differ even if all the counts agree.
    for (const auto& each : Friends().All()) {
      facts["status of " + each->Name] = static_cast<std::int64_t>(each->EachOther);
      facts["points for " + each->Name] = each->IsCanReceive();
    }
    return facts;
  }
};

TEST_F(VisitTest, AVisitShowsTheOtherVillageAndKeepsThePlayersOwn) {
  constexpr std::uint16_t Barn = 2400, Newspaper = 2900;
  std::uint16_t barnId = 0;
  ben.Change([&](PlayerRecord& record) {
    auto& buildings = record.Village.BuildingList;
    Proto_Building& barn = *std::ranges::find(buildings, Barn, &Proto_Building::BuildingId);
    barn.Level = 5;
    barn.Rotate = 3;
    barnId = barn.UID;
    std::ranges::find(buildings, Newspaper, &Proto_Building::BuildingId)->Status = 4;  // in the inventory
    record.User.Level = 9;
  });
  RegisterGoodsRequest offer;
  offer.ItemId = 10000;
  offer.Amount = 5;
  offer.Price = 30;
  ben.Do(offer);

  StartGame();
  const auto own = Describe();
  // Taken before the visit, because BuildingDatas() lists the visited village while a visit lasts.
  const std::size_t buildings = Buildings().BuildingDatas().size();
  const auto room = Items().GetMaterialItemInventoryEmptySpace();
  const auto& town = Visit(ben.Id);
  EXPECT_EQ(std::tuple(town.Nickname, town.Level, town.StandCount), std::tuple("Ben", 9, 1));
  EXPECT_FALSE(town.IsReceive) << "Ben isn't a friend";
  EXPECT_FALSE(town.Bushes.empty());
  EXPECT_EQ(Buildings().GetBuildingData(town.Carts.at(0).BuildingUniqueId)->MasterDataBuilding()->Type,
            BuildingType::Parkinglot);
  // Both villages start with the same buildings, and the newspaper in Ben's inventory isn't shown:
  // one fewer.
  EXPECT_EQ(Buildings().BuildingDatas().size(), buildings - 1);
  EXPECT_EQ(Buildings().GetBuildingData(barnId)->Level, 5);
  EXPECT_EQ(Buildings().GetBuildingData(barnId)->RotateAngle, BuildingState::Building::Rotate{3});
  // The same UID exists in both villages: it finds Ben's barn at level 5 in the shown village and
  // the player's own at level 1.
  EXPECT_EQ(Buildings().GetOwnBuilding(barnId)->Level, 1);
  EXPECT_EQ(Items().GetMaterialItemInventoryEmptySpace(), room);

  EXPECT_TRUE(Visit(Bram).IsReceive) << "directly from Ben's village";
  EXPECT_GT(Buildings().BuildingDatas().size(), buildings) << "a character at level 12 has more buildings";
  Friends().ClearFriendTownDeco();
  // Visits are counted in History(), and that is meant to last. The count is reset so that the
  // comparison only finds unintended changes.
  History().SetActionCount(ActionTypes::VillageVisitCount_OtherUser, -1, 0);
  EXPECT_EQ(Describe(), own);
}

TEST_F(VisitTest, GemsStayInTheNestUntilTheServerCreditsThem) {
  for (RemotePlayer* giver : {&cora, &ben}) giver->Do<AddFriendRequest>(ann.Id);
  cora.Do<TownSendGemRequest>(ann.Id);
  StartGame();
  const auto& nest = Friends().FriendReceiveGem();
  LookIntoNest();
  // A refused request must leave the gem in the nest, so the next attempt can still collect it.
  peers.Game().Faults.Add({.What = Fault::Kind::Result, .Value = 1, .Request = "TownRecvGemRequest"});
  EXPECT_EQ(CollectGems(), 0);
  EXPECT_EQ(nest.GetReceiveCount(), 1);
  peers.Game().Faults.Add({.What = Fault::Kind::Drop, .Request = "TownRecvGemRequest"});
  EXPECT_EQ(CollectGems(), 1) << "collected only once, although the request was repeated";
  EXPECT_EQ(CollectGems(), 0);

  ben.Do<TownSendGemRequest>(ann.Id);
  LookIntoNest();
  // The list keeps collected gems, but the count covers only those still waiting: Cora's is listed
  // first, and Ben's alone is counted.
  EXPECT_EQ(nest.GetReceiveCount(), 1);
  EXPECT_EQ(nest.Friends.at(0).Nickname, "Cora") << "collected gems come first";
  ASSERT_EQ(game->Ask(TownRecvGemRequest()).Gem, 1);  // collects a gem without telling the client's state
  // The client still believes that Ben's gem is waiting. The server has none left to credit, so
  // the balance stays and the count has to drop to 0.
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
    // Counts the villages visited up to the fifth catch. If each had a piggy, the count would stop
    // at 5, so a higher one proves that some have none.
    if (counts.size() < 5) ++villages;
    EXPECT_EQ(isThere(), wasThere) << "another visit doesn't change the result";
    if (wasThere) counts.push_back(ann.Do<TownPiggyCaptureRequest>(id).TodayCaptureCount);
    EXPECT_FALSE(isThere());
    EXPECT_EQ(ann.Try<TownPiggyCaptureRequest>(id), NetworkResultCode::REQUEST_OUT_OF_SEQUENCE);
  }
  // Forty villages yield exactly five catches: once the fifth is made, the remaining villages show
  // no piggy either.
  EXPECT_EQ(counts, (std::vector{1, 2, 3, 4, 5}));
  EXPECT_GT(villages, 5);
  EXPECT_EQ(ann.Lists().TodayPiggyCount, 0);
  EXPECT_EQ(ann.Do(UserDataRequest()).FriendPoint, 5) << "one point for each piggy caught at a stranger's";
}

TEST_F(VisitTest, ARestartShowsTheSameFriendsAndGifts) {
  // Everything up to StartGame happens before the client loads its state. CatchPiggy below needs a
  // piggy in Ben's village, and repeated visits on one day give the same result, so whole days are
  // skipped until there is one.
  ben.Do<AddFriendRequest>(ann.Id);
  ben.Do<EachOtherFriendRequest>(ann.Id);
  while (!ann.Do<FriendTownDecoDataRequest>(ben.Id).IsPiggyCapture) Pass(24h);
  ben.Do<TownSendGemRequest>(ann.Id);

  StartGame();
  // From here on, each request sent with Do is followed by the matching change of the client's
  // state. A forgotten one would show up as a difference after the restart.
  Friends().AddFriend(Do<EachOtherFriendAcceptRequest>(Friends().WaitFriends().at(0)->UserId).Friend);
  Friends().RemoveWaitFriend(ben.Id);
  Friends().AddFriend(Do<AddFriendRequest>(cora.Id).Friend);
  Count(ActionTypes::FriendCount_All);
  Do<EachOtherFriendRequest>(cora.Id);
  Friends().GetFriend(cora.Id)->EachOther = FriendState::Friend::EachOtherStatus::FriendRequest;
  Do<RemoveFriendRequest>(Juniper);
  Friends().RemoveFriend(Juniper);
  --Friends().TodayDelFriendCount;

  Do<GetFriendPointRequest>(cora.Id);
  // The answer holds the new total, not the gain, so setting it once after the second request
  // covers Cora's point too.
  Self().SetGoods(Currency::FriendPoint, Do<RandomFriendGetFriendPointRequest>(ben.Id).FriendPoint);
  for (const std::int64_t id : {cora.Id, ben.Id}) Friends().GetFriend(id)->OnReceiveFriendPoint();
  Friends().TodayFPCount -= 2;

  LookIntoNest();
  EXPECT_EQ(CollectGems(), 1);
  const auto visits = History().GetActionCount(ActionTypes::VillageVisitCount_OtherUser, -1);
  ASSERT_TRUE(Visit(ben.Id).IsEachOtherFriend);
  // The pointers are compared, not the contents: visiting the same village again has to keep the
  // building object.
  const auto* shown = Buildings().GetBuildingDataWithBuildingType(BuildingType::ItemStand_Register);
  Visit(ben.Id);
  EXPECT_EQ(Buildings().GetBuildingDataWithBuildingType(BuildingType::ItemStand_Register), shown)
      << "the scene listens to this object";
  EXPECT_EQ(History().GetActionCount(ActionTypes::VillageVisitCount_OtherUser, -1), visits + 2);
  EXPECT_TRUE(game->Await(Actions::CatchPiggy()));
  EXPECT_FALSE(Actions::CanCatchPiggy());
  // SendGem takes no recipient: the gem goes to the village that is being visited.
  Visit(Bram);
  EXPECT_TRUE(game->Await(Actions::SendGem()));
  EXPECT_FALSE(Friends().GetFriend(Bram)->IsCanSendGem);
  Friends().ClearFriendTownDeco();

  const auto before = Describe();
  // Two points were taken from Cora and Ben, and three more were gained in what followed.
  EXPECT_EQ(before.at("friend points"), 2 + 3);
  EXPECT_EQ(before.at("gems left"), 9);
  // Starts again with what the server has stored, so equal facts prove that the client's changes
  // matched the server's. The nest has to be loaded separately.
  StartGame();
  LookIntoNest();
  EXPECT_EQ(Describe(), before);
}

}  // namespace
}  // namespace talvora
