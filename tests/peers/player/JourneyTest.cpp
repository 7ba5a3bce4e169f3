/*
 * Plays stretches of the game through the client's actions and checks that client and server reach
 * the same state. A test first shapes the server's record, loads it with EnterGame and then acts.
 * At the end, ExpectTheSameAfterAStart notes what the client believes, logs in again and compares
 * this with what the server sends. Change edits only the server's record, so a change made after
 * EnterGame has to be repeated on the client by hand.
 */
#include "apps/playthrough/facts/PlayerFacts.hpp"
#include "client/actions/carts/Cargo.hpp"
#include "client/actions/carts/Trips.hpp"
#include "client/actions/map/Battles.hpp"
#include "client/actions/map/Clouds.hpp"
#include "client/actions/map/Gathering.hpp"
#include "client/actions/social/Mail.hpp"
#include "client/actions/trade/Gamble.hpp"
#include "client/actions/trade/Market.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UncalledPiggyFunctions.hpp"
#include "client/state/village/UnitState.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/Mailbox.hpp"
#include "tests/peers/player/ScriptedPlayer.hpp"
#include "tests/peers/player/ThreePlayers.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {
namespace {

using namespace sample;
using Cart = CartState::Cart;
using LoadedType = Cart::LoadedType;

constexpr std::int32_t Home = 1;

// A player on the maps. Uses the same actions as the game's screens, and checks that client and server stay in the same
// state.
class JourneyTest : public PlayerServerTest {
 protected:
  void SetUp() override {
    PlayerServerTest::SetUp();
    client.Ask(UserDataRequest());  // creates the player
    // Must come before EnterGame, which loads these values into the client.
    Change([](PlayerRecord& record) {
      record.User.Level = 10;
      record.User.Gold = 50'000;
      record.User.Gem = 500;
      record.User.EventStart = 1;
    });
    EnterGame();
    // Points into the client's state, so it has to be fetched again whenever a test calls
    // EnterGame and goes on using the cart.
    cart = Carts().GetCartArray().at(0);
  }

  template <class T>
  void Succeed(const Reply<T>& reply) {
    EXPECT_EQ(client.Await(reply).Code, 0);
  }

  void UpgradeCart() {
    Succeed(Actions::Upgrade(*cart));
    Succeed(Actions::FinishUpgradeForGems(*cart));
  }

  // AddCrew takes one bird or piggy at a time and fails when none is left or the cart has no room,
  // which ends each loop. The server learns of the crew only through ReportCrew.
  void LoadCrew() {
    for (const std::int32_t id : Units().GetUnitUniqueIdList())
      while (Actions::AddCrew(*cart, LoadedType::Unit, id)) continue;
    for (const std::int32_t id : GetCollectPiggyList(Piggies()))
      while (Actions::AddCrew(*cart, LoadedType::Piggy, id)) continue;
    EXPECT_TRUE(Actions::ReportCrew(*cart));
  }

  void DriveTo(std::int32_t mapId) {
    Carts().SetCart(cart->Id);
    const Vec3 position = mapId == Home ? Vec3{0} : Vec3{1, 0, 2};
    // Sets the position on the client's map, then reports the same one to the server, so both
    // agree on where the cart is.
    Maps().GetMapInfo(mapId).SetCartPosition(position);
    GameDataManager::Instance().RequestCartPositionUpdate(mapId, cart->Id, position, true);
  }

  // Defeats the map's first group with a single bird.
  Actions::MonsterGroup& Beat(std::int32_t mapId, std::int32_t groupLevel) {
    // Needs a crew on the cart, because the first loaded bird is the one that fights. The level is
    // given by the caller, and the server has to agree with it when the battle is won.
    const auto& [uniqueId, id] = *MapRows().GetMapObjectComposition(mapId)->GetMonsterGroupDictionary().begin();
    auto& group = Battlefield().AddMapObjectMonsterGroup(uniqueId, id, static_cast<std::uint32_t>(groupLevel),
                                                         Actions::MonsterGroup::State::Idle);
    EXPECT_TRUE(Actions::StartBattle(group, {}));
    EXPECT_TRUE(Actions::Deploy(group, cart->GetLoadedUnits().front().first, {}, {}));
    // A bird that is already deployed can't be sent in twice.
    EXPECT_FALSE(Actions::CanDeploy(group, cart->GetLoadedUnits().front().first));
    Succeed(Actions::WinBattle(group, {}));
    return group;
  }
  void Fight(std::int32_t groupLevel) { Succeed(Actions::CollectSpoils(Beat(MossyHollow, groupLevel))); }

  // Returns the item id of the dungeon's chest.
  std::int32_t WinDungeon() {
    // The spoils aren't collected here, unlike in Fight. The caller gets the chest's id and can
    // open it later.
    Succeed(Actions::EnterDungeon(*cart, GriffinCellar));
    return Beat(GriffinCellar, Self().Level()).GetBattleReward().at(0).RewardItemId;
  }

  void Trade() {
    Succeed(Actions::OpenMarket());
    Succeed(Actions::FetchMarket());
    const std::int32_t good = MarketManager::Instance().Get()->GetMarketItemIdList().at(0);
    // Buying 7 and selling 3 leaves 4, so the goods still show up in the comparison after the
    // trade.
    Succeed(Actions::BuyAtMarket(good, 7));
    Succeed(Actions::SellAtMarket(good, 3));
  }

  void ExpectTheSameAfterAStart() {
    // Has to be taken before the login, since EnterGame replaces the client's state with the
    // server's.
    const auto before = FactsOfPlayer();
    ASSERT_EQ(client.LogIn(), 0);  // sends all deferred requests first
    EnterGame();
    EXPECT_EQ(DescribeDifferences(before, FactsOfPlayer()), "");
  }
  void Pass(std::chrono::seconds time) {
    peers.Game().SkipTime(time);
    // Without this the client would still count from the old time and refuse what the server
    // already allows.
    Timer::SyncWithServer(static_cast<std::uint64_t>(peers.Game().Now()));
  }

  Cart* cart = nullptr;
};

TEST_F(JourneyTest, AClearedDungeonIsPostedOnAFollowersBoard) {
  RemotePlayer follower(peers.Game(), Member + 1);
  // The player must have this follower before the dungeon is cleared, so that there is a board to
  // post on.
  follower.Do<AddFriendRequest>(Member);
  LoadCrew();
  WinDungeon();
  const Proto_Board post = follower.Do<QueryBoardListRequest>(follower.Id).BoardList.at(0);
  EXPECT_EQ(Board::PostType{post.BoardType}, Board::PostType::DungeonClear);
  EXPECT_EQ(post.Message, std::to_string(GriffinCellar));
}

TEST_F(JourneyTest, LeavesTheSameStateOnClientAndServer) {
  UpgradeCart();
  LoadCrew();
  DriveTo(MossyHollow);
  Fight(Self().Level());
  Pass(std::chrono::minutes(1));  // for the birds' cool time
  const std::int32_t chest = WinDungeon();
  DriveTo(Home);
  Succeed(Actions::OpenChest(*cart, chest));
  Actions::Unload(*cart);
  Succeed(Actions::StartTrip(*cart, MossyHollow));
  EXPECT_TRUE(Actions::CanEndTripForGems(*cart));
  // Moves only the client's copy of the cart. No request tells the server about it.
  cart->MapIndex = GriffinCellar;  // also works from a dungeon
  EXPECT_TRUE(Actions::EndTripForGems(*cart));
  EXPECT_TRUE(Actions::Unload(*cart));
  Trade();
  EXPECT_TRUE(Actions::StartGamble());
  Succeed(Actions::PlayGamble());
  ExpectTheSameAfterAStart();
}

// The cloud's reward only fits into the cart, because the stores at home are full.
TEST_F(JourneyTest, ACloudsRewardNeedsRoomInTheCart) {
  constexpr std::int32_t HollowCreek = 2002, HollowHeights = 2003, SeedCake = 30101, Price = 600, Places = 24;
  // The reward is two seed cakes. With 24 of 24 places taken there is no room, with 23 there is
  // one place too few, and with 0 it fits. The cart's id is copied because EnterGame replaces the
  // cart in each round.
  for (const std::int16_t cartId = cart->Id; const std::int32_t taken : {Places, Places - 1, 0}) {
    SCOPED_TRACE(taken);
    Change([&](PlayerRecord& record) {
      record.Bushes.Bushes = {HollowCreek};
      // Fills the store for this item at home, so the reward can't go there instead.
      record.Inventory.ItemList = {With(&Proto_UserInventoryItem::Id, SeedCake, &Proto_UserInventoryItem::Amount, 999)};
      record.Garage.Loadeds = {With(&Proto_CartLoaded::LoadedType, static_cast<std::int8_t>(LoadedType::Item),
                                    &Proto_CartLoaded::Game_CartId, cartId, &Proto_CartLoaded::Master_LoadedId, Timber,
                                    &Proto_CartLoaded::Amount, taken)};
    });
    EnterGame();
    cart = Carts().GetCartArray().at(0);
    DriveTo(MossyHollow);
    const std::int64_t gold = Self().Gold();
    const bool fits = taken == 0;
    EXPECT_EQ(Actions::ClearCloud(HollowHeights).Why, fits ? Verdict::Reason::None : Verdict::Reason::CartRoom);
    // A refused cloud must not cost anything.
    EXPECT_EQ(gold - Self().Gold(), fits ? Price : 0);
    EXPECT_EQ(cart->GetLoadedItemCount(SeedCake), fits ? 2 : 0);
    EXPECT_EQ(Actions::CanStartTrip(*cart, MossyHollow).Why, Verdict::Reason::Cargo)
        << "the trip would bring too few items";
    ExpectTheSameAfterAStart();
  }
}

TEST_F(JourneyTest, TheGarageIsTheSameOnClientAndServer) {
  // Kept now, because the cart loses its place when the other one is parked there.
  const std::int32_t lot = cart->ParkingLotBuildingUID;
  LoadCrew();
  EXPECT_TRUE(Actions::RemoveCrew(*cart, LoadedType::Unit, Goose));
  EXPECT_TRUE(Actions::ReportCrew(*cart));
  EXPECT_TRUE(Actions::SetDriver(*cart, Robin));

  // The reply carries the id of the bought cart. The reference stays on the client's own object,
  // so the checks below see its later changes.
  Cart& picker = *Carts().GetCart(*client.Await(Actions::BuyCart(sample::BerryPicker)));
  Succeed(Actions::Park(picker, lot));
  EXPECT_EQ(cart->TotalUnitCount(), 0) << "the crew of the replaced cart has gone home";
  EXPECT_TRUE(Actions::LockCart(*cart, true));
  EXPECT_FALSE(Actions::CanSellCart(*cart));
  // A locked cart can't be sold, so the lock has to be removed first.
  EXPECT_TRUE(Actions::LockCart(*cart, false));
  Succeed(Actions::SellCart(*cart));

  EXPECT_EQ(Actions::CanUpgrade(picker), (Verdict{Verdict::Reason::Item, Timber, 10}));
  Succeed(Actions::Upgrade(picker, Actions::Missing::BuyForGems));
  // The upgrade takes time, so finishing it at once is refused, and an hour later it works.
  EXPECT_FALSE(Actions::FinishUpgrade(picker));
  Pass(std::chrono::hours(1));
  EXPECT_TRUE(Actions::FinishUpgrade(picker));
  EXPECT_EQ(picker.Level(), 2);
  ExpectTheSameAfterAStart();
}

TEST_F(JourneyTest, ACrewReturnsHomeOnClientAndServer) {
  const auto& birds = Units();
  // Birds on the cart aren't counted at home, so both numbers are needed to tell whether one gets
  // lost.
  const std::int64_t all = birds.GetTotalUnitCount() + cart->TotalUnitCount();
  LoadCrew();
  ASSERT_GT(cart->TotalUnitCount(), 0);
  EXPECT_TRUE(Actions::SendCrewHome(*cart));
  EXPECT_TRUE(Actions::ReportCrew(*cart));
  EXPECT_EQ(birds.GetTotalUnitCount(), all);
  EXPECT_EQ(cart->TotalUnitCount() + cart->TotalPiggyCount(), 0);
  ExpectTheSameAfterAStart();
}

TEST_F(JourneyTest, EveryKindOfMailIsCreditedOnceOnClientAndServer) {
  constexpr std::int32_t AppleTree = 13001, DoubleWisdom = 1;
  MailDataRequest gifts;
  gifts.MailKind = static_cast<std::uint8_t>(Mailbox::Kind::Gift);
  // The buff comes twice on purpose: the second one has to extend the first instead of replacing
  // it.
  for (const auto& [type, id] : {std::pair(RewardType::Gem, 0),
                                 {RewardType::Gold, 0},
                                 {RewardType::FriendPoint, 0},
                                 {RewardType::Item, Timber},
                                 {RewardType::Piggy, sample::Woodcutter},
                                 {RewardType::Unit, Goose},
                                 {RewardType::Deco, AppleTree},
                                 {RewardType::Cart, sample::BerryPicker},
                                 {RewardType::Buff, DoubleWisdom},
                                 {RewardType::Buff, DoubleWisdom}}) {
    SCOPED_TRACE(testing::Message() << "type " << static_cast<int>(type));
    const Rewards::Reward gift(type, id, 1);
    // Puts the gift into the mailbox on the server, because no request of the player could do so.
    peers.Game().RunAs(
        Member, [&](Session& session) { session.State<Mailbox>().Deliver(Mailbox::Kind::Gift, gift, session.Now); });
    const std::int32_t mailId = client.Ask(gifts).MailList.at(0).MailId;
    const auto before = FactsOfPlayer();
    EXPECT_TRUE(Actions::CanClaimMail(gift));
    Succeed(Actions::ClaimMail(mailId));
    // The same mail must not be credited a second time.
    EXPECT_FALSE(client.Await(Actions::ClaimMail(mailId)));
    // Without this check, a gift that both sides ignore would pass the comparison below.
    EXPECT_NE(DescribeDifferences(before, FactsOfPlayer()), "");
    ExpectTheSameAfterAStart();
  }
  // One day has 86,400 seconds, so a finish more than 90,000 seconds away is only possible when
  // both days were added up.
  EXPECT_GT(Self().GetBuff(DoubleWisdom)->GetFinishTime(), Timer::GetUnixTime() + 90'000) << "two days, not one";
}

TEST_F(JourneyTest, MonstersKeepTheirLevelWhileThePlayerStaysOnTheirMap) {
  UpgradeCart();
  LoadCrew();
  // Sets the level on both sides, so that they can't differ for a reason other than the monsters.
  const auto becomeLevel = [&](std::int32_t level) {
    Change([&](PlayerRecord& record) { record.User.Level = level; });
    Self().SetLevel(level);
  };
  ASSERT_TRUE(ScriptedPlayer::EnterMap(client));  // an earlier visit must not count
  becomeLevel(9);
  ASSERT_TRUE(ScriptedPlayer::EnterMap(client));
  becomeLevel(10);  // new groups would now be stronger and give more
  // The groups were set when the player entered at level 9. The server must reward them as level 9
  // although the player has reached 10 since, or the comparison shows a difference.
  Fight(9);
  ExpectTheSameAfterAStart();
}

TEST_F(JourneyTest, EveryKindOfRareFindIsCreditedOnClientAndServer) {
  constexpr std::int32_t SeedCake = 30101, Baby = 1;
  for (const auto& [type, id] : {std::pair(RewardType::Gem, 0),
                                 {RewardType::Exp, 0},
                                 {RewardType::BottleExp, 0},
                                 {RewardType::Item, Timber},
                                 {RewardType::Item, SeedCake},
                                 {RewardType::PiggyDropTable, Baby},
                                 {RewardType::Piggy, sample::Woodcutter},
                                 {RewardType::Unit, Goose}}) {
    SCOPED_TRACE(testing::Message() << "type " << static_cast<int>(type) << ", id " << id);
    // Looks the tree up at each use, because EnterGame and EnterMap can replace the client's
    // resources and leave an older reference dangling.
    const auto tree = []() -> auto& { return *Resources().GetMapObjectResourceDictionary().begin()->second; };
    Change([&](PlayerRecord& record) {
      // Clears the map, so that the tree isn't still growing back from the round before.
      record.MapObjects = {};
      // Keeps one load entry with its cart and turns it into a single woodcutter.
      record.Garage.Loadeds.resize(1);
      Proto_CartLoaded& crew = record.Garage.Loadeds.front();
      crew.LoadedType = static_cast<std::int8_t>(LoadedType::Piggy);
      crew.Master_LoadedId = sample::Woodcutter;
      crew.Amount = 1;
    });
    EnterGame();
    Change([](PlayerRecord& record) { record.LastActionTime = 0; });  // allows for a client clock that is behind
    ASSERT_TRUE(ScriptedPlayer::EnterMap(client));
    ASSERT_TRUE(Actions::SendPiggy(tree()));
    // Checks the state while the piggy is still at work. This starts the game again, so the map
    // has to be entered once more before collecting.
    ExpectTheSameAfterAStart();
    Pass(std::chrono::hours(1));

    ASSERT_TRUE(ScriptedPlayer::EnterMap(client));
    // Plants the same find in the client's tree and in the server's record. If only one side had
    // it, the rewards would differ.
    tree().SetRare(0, type, id, 1);
    Change([&, treeId = tree().GetUniqueId()](PlayerRecord& record) {
      Proto_MapResourceInfo& info = record.MapObjects.MapResources[treeId];
      info.Rare = true;
      info.RareUnLockTime = 0;
      info.RewardInfo.RewardType = static_cast<std::uint8_t>(type);
      info.RewardInfo.RewardId = id;
      info.RewardInfo.RewardCount = 1;
    });
    ASSERT_TRUE(IsGranted(client, Actions::CollectYield(tree())));
    ExpectTheSameAfterAStart();
    // Entering the map again brings the server's view of the tree, which must no longer have the
    // find.
    EXPECT_TRUE(ScriptedPlayer::EnterMap(client) && !Actions::HasRareFind(tree()));
  }
}

}  // namespace
}  // namespace talvora
