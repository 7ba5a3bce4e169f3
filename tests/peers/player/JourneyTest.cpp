#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/protocol/messages/gameplay/Gamble.hpp"
#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "peers/player/Board.hpp"
#include "tests/peers/player/Neighbourhood.hpp"
#include "tests/peers/player/ScriptedPlayer.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {
namespace {

using namespace sample;
using ActionTypes = GameEventSystem::ActionTypes;
using Cart = CartState::Cart;
using LoadedType = Cart::LoadedType;

constexpr std::int32_t Home = 1;

// A player who is under way. He acts as the game's screens do: on the client's state, which the server must agree with.
class JourneyTest : public PlayerServerTest {
 protected:
  void SetUp() override {
    PlayerServerTest::SetUp();
    client.Ask(UserDataRequest());  // he comes for the first time
    Change([](PlayerRecord& record) {
      record.User.Level = 10;
      record.User.Gold = 50'000;
      record.User.Gem = 500;
      record.User.EventStart = 1;
    });
    EnterGame();
    cart = Data().GetCartArray().at(0);
  }

  static PlayerState::Player& Self() { return Data().PlayerData(); }
  static void Count(ActionTypes type, std::int32_t parameter = -1) { Data().IncreaseActionCount(type, parameter, 1); }
  template <class Request>
  auto Succeed(const Request& request) {
    auto answer = client.Ask(request);
    EXPECT_EQ(answer.ResultCode, 0) << request.GetName() << ": " << answer.ErrorMessage;
    return answer;
  }

  void UpgradeCart() {
    const auto row = MasterData::Instance().GetCart(cart->CartMasterId);
    UpgradeCartRequest request;
    request.Cart_GId = cart->Id;
    request.StartTime = Timer::Now();
    const auto started = Succeed(request);
    Self().DecreaseGoods(Currency::Gold, row->UpgradeGold);
    Data().GetItemManager().RemoveItem(row->UpgradeItem01, row->UpgradeItem01Amount);
    Data().GetItemManager().RemoveItem(row->UpgradeItem02, row->UpgradeItem02Amount);
    cart->UnloadUnitsAndPiggys();
    cart->SetCart(started.cart);

    UpgradeCartImmediatlyRequest finish;
    finish.Cart_GId = cart->Id;
    finish.UsedGem = cart->GetUpgradeImmediatelyPrice();
    finish.CompleteTime = Timer::Now();
    cart->SetCart(Succeed(finish).cart);
    Self().DecreaseGoods(Currency::Gem, finish.UsedGem);
    Count(ActionTypes::CartUpgradeCount_All);
    Data().SetActionCount(ActionTypes::CartMaxLevel_By_CartType, static_cast<std::int32_t>(cart->Type()),
                          cart->Level());
  }

  void LoadCrew() {
    LoadPassengerRequest request;
    request.Cart_GId = cart->Id;
    const auto load = [&](LoadedType type, std::int32_t id, std::int64_t held, const auto& take) {
      const std::int64_t count = std::min(held, cart->GetEmptySpace(type));
      take(id, count);
      cart->AddLoaded(type, id, count);
      Proto_CartLoaded& entry = request.Passengers.emplace_back();
      entry.LoadedType = static_cast<std::int8_t>(type);
      entry.Game_CartId = cart->Id;
      entry.Master_LoadedId = static_cast<std::int16_t>(id);
      entry.Amount = static_cast<std::int16_t>(count);
    };
    auto& units = Data().GetUnitManager();
    for (const std::int32_t id : units.GetUnitUniqueIdList())
      load(LoadedType::Unit, id, units.GetUnitCount(id), [&](auto... bird) { units.RemoveUnit(bird...); });
    auto& piggies = Data().GetPiggyManager();
    for (const std::int32_t id : piggies.GetCollectPiggyList())
      load(LoadedType::Piggy, id, piggies.GetPiggyCount(id), [&](auto... piggy) { piggies.RemovePiggy(piggy...); });
    Report(request);
  }

  void DriveTo(std::int32_t mapId) {
    Data().SetCart(cart->Id);
    GameDataManager::Instance().RequestCartPositionUpdate(mapId, cart->Id, Vec3{1, 0, 2}, true);
  }

  static std::pair<std::int64_t, std::int32_t> GroupOn(std::int32_t mapId) {
    const auto& [uniqueId, id] =
        *MasterData::Instance().GetMapObjectComposition(mapId)->GetMonsterGroupDictionary().begin();
    return {uniqueId, id};
  }
  static void CountKill(std::int32_t groupId) {
    const auto row = MasterData::Instance().GetMonsterGroup(groupId, static_cast<std::uint32_t>(Self().Level()));
    Count(ActionTypes::MonsterGroupKillCount_All);
    Count(ActionTypes::MonsterGroupKillCount_GroupId, groupId);
    Count(ActionTypes::MonsterGroupKillCount_GroupType, static_cast<std::int32_t>(row->GetSort()));
  }

  void Fight(std::int32_t groupLevel) {
    const auto [uniqueId, id] = GroupOn(MossyHollow);
    auto& group = Data().AddMapObjectMonsterGroup(uniqueId, id, static_cast<std::uint32_t>(groupLevel),
                                                  BattlefieldState::MapObjectMonsterGroup::State::Battle);
    StartBattleRequest start;
    start.ID = uniqueId;
    start.Time = static_cast<std::int32_t>(Timer::Now());
    Report(start);
    const std::int32_t bird = cart->GetLoadedUnits().begin()->first;
    cart->RemoveLoadedUnits(bird, 1);
    DeployUnitIntoBattleRequest deploy;
    deploy.ID = uniqueId;
    deploy.UpdateTime = Timer::Now() * 1000;
    deploy.Units.emplace_back().UnitId = bird;
    Report(deploy);

    RegisterBattleEndTimeRequest win;
    win.ID = uniqueId;
    win.EndTime = Timer::Now();
    const auto won = Succeed(win);
    ASSERT_TRUE(group.SetBattleResult(won.StarCount, won.RandomRate, won.RandomGold));
    EndBattleRequest collect;
    collect.ID = uniqueId;
    collect.Time = static_cast<std::int32_t>(Timer::Now());
    Succeed(collect);
    CountKill(id);
    group.ReceiveBattleReward();
  }

  void WinDungeon() {
    DungeonEnterRequest enter;
    enter.MapId = GriffinCellar;
    enter.CartId = cart->Id;
    Succeed(enter);
    Count(ActionTypes::DungeonEnterCount);
    const auto [uniqueId, id] = GroupOn(GriffinCellar);
    auto& group = Data().AddMapObjectMonsterGroup(uniqueId, id, static_cast<std::uint32_t>(Self().Level()),
                                                  BattlefieldState::MapObjectMonsterGroup::State::Battle);
    StartDungeonBattleRequest start;
    start.Id = uniqueId;
    start.Time = static_cast<std::int32_t>(Timer::Now());
    Report(start);
    EndDungeonBattleRequest win;
    win.Id = uniqueId;
    win.Time = Timer::Now();
    const auto won = Succeed(win);
    ASSERT_TRUE(group.SetDungeonBattleResult(won.StarCount));
    chest = group.GetBattleReward().at(0).RewardItemId;
    Data().GetDungeonManager().GetDungeon(GriffinCellar)->Clear(static_cast<std::uint64_t>(won.RegenTime));
    Count(ActionTypes::MonsterKillCount_DungeonId, GriffinCellar);
    CountKill(id);
    group.ReceiveBattleReward();
  }

  void OpenChest() {
    OpenDungeonDropBoxRequest open;
    open.cartId = cart->Id;
    open.itemId = chest;
    const auto opened = Succeed(open);
    cart->RemoveLoadedItems(chest, 1);
    for (const Rewards::Reward& reward : Rewards(opened.rewards)) Self().Reward(reward, false);
  }

  void SendCartAlone() {
    StartAutoPlayRequest request;
    request.Cart_GId = cart->Id;
    request.mapIndex = MossyHollow;
    request.StartTime = Timer::Now();
    const auto trip = Succeed(request);
    cart->MapIndex = static_cast<std::int16_t>(request.mapIndex);
    cart->AutoPlayTime = trip.AutoPlayTime;
    cart->AutoPlayCompleteTime = trip.AutoPlayCompleteTime;
    cart->Autoplay_CompleteImmediatelyPrice = trip.Gem;
    cart->SetStatus(Cart::CartStatus{trip.CartStatus});
    cart->ClearLoadedItemsAndBabyPiggys();
    cart->ClearLoadedUnits();
    for (const Proto_CartLoaded& each : trip.Harvests) Data().SetLoaded(each);
    for (const Proto_CartLoaded& each : trip.Units) Data().SetLoaded(each);
    Count(ActionTypes::AutoPlayUseCount);
  }
  void CallCartBack() {
    AutoPlayCompleteImmediatelyRequest request;
    request.Cart_GId = cart->Id;
    request.CompleteTime = Timer::Now();
    request.Gem = cart->GetAutoplayCompleteImmediatelyPrice(request.CompleteTime);
    Self().DecreaseGoods(Currency::Gem, request.Gem);
    cart->MapIndex = Home;
    cart->AutoPlayTime = 0;
    cart->AutoPlayCompleteTime = 0;
    cart->SetStatus(Cart::CartStatus::Available);
    Report(request);
  }

  void Trade() {
    MarketCreateRequest create;
    create.ItemId = MarketManager::Instance().GetMarketOpenRequiredItemId();
    const auto created = Succeed(create);
    if (create.ItemId != 0) Data().GetItemManager().RemoveItem(create.ItemId, 1);
    MarketManager::Instance().OpenMarket(created.MarketId, static_cast<std::uint64_t>(created.MarketTime));
    MarketState::Market& market = *MarketManager::Instance().Get();
    market.SetMarketData(Succeed(MarketDataRequest()));

    MarketPurchaseRequest buy;
    buy.ItemId = market.GetMarketItemIdList().at(0);
    buy.Amount = 7;
    market.PurchaseMarketItem(buy.ItemId, 7, static_cast<std::uint32_t>(Succeed(buy).Price));
    MarketSellRequest sell;
    sell.ItemId = buy.ItemId;
    sell.Amount = 3;
    market.SellMarketItem(sell.ItemId, 3, static_cast<std::uint32_t>(Succeed(sell).Price));
  }

  void Gamble() {
    Self().DecreaseGambleCount();
    Report(ChallengeGambleRequest());
    const auto played = Succeed(ProcessGambleRequest());
    if (played.goldstar > 0) Self().IncreaseGoods(Currency::Gold, played.goldstar, true);
    if (played.goldstar < 0) Self().DecreaseGoods(Currency::Gold, -played.goldstar);
    Self().SetGambleSuccessiveCount(played.SuccessiveCount);
  }

  void ExpectTheSameAfterAStart() {
    const auto before = ScriptedPlayer::Describe();
    ASSERT_EQ(client.LogIn(), 0);  // what the server hasn't heard yet goes first
    EnterGame();
    const auto after = ScriptedPlayer::Describe();
    for (const auto& [name, value] : before) EXPECT_EQ(after.contains(name) ? after.at(name) : 0, value) << name;
    for (const auto& [name, value] : after) EXPECT_TRUE(before.contains(name)) << name << " " << value;
  }
  void Pass(std::chrono::seconds time) {
    peers.Game().Skip(time);
    Timer::SyncWithServer(static_cast<std::uint64_t>(peers.Game().Now()));
  }

  Cart* cart = nullptr;
  std::int32_t chest = 0;
};

TEST_F(JourneyTest, AWonDungeonIsToldOnTheBoardOfAFollower) {
  RemotePlayer follower(peers.Game(), Member + 1);
  follower.Do<AddFriendRequest>(Member);
  LoadCrew();
  WinDungeon();
  const Proto_Board post = follower.Do<QueryBoardListRequest>(follower.Id).BoardList.at(0);
  EXPECT_EQ(Board::PostType{post.BoardType}, Board::PostType::DungeonClear);
  EXPECT_EQ(post.Message, std::to_string(GriffinCellar));
}

TEST_F(JourneyTest, LeavesTheSameStateAtBothEnds) {
  UpgradeCart();
  LoadCrew();
  DriveTo(MossyHollow);
  Fight(Self().Level());
  WinDungeon();
  DriveTo(Home);
  OpenChest();
  SendCartAlone();
  CallCartBack();
  Trade();
  Gamble();
  ExpectTheSameAfterAStart();
}

TEST_F(JourneyTest, MonstersKeepTheirLevelWhileThePlayerStaysOnTheirMap) {
  UpgradeCart();
  LoadCrew();
  const auto becomeLevel = [&](std::int32_t level) {
    Change([&](PlayerRecord& record) { record.User.Level = level; });
    Self().SetLevel(level);
  };
  becomeLevel(9);
  ASSERT_TRUE(ScriptedPlayer::EnterMap(client));
  becomeLevel(10);  // from here on they would be stronger, and worth more
  Fight(9);
  ExpectTheSameAfterAStart();
}

TEST_F(JourneyTest, EveryKindOfRareFindEndsInTheSamePlaceAtBothEnds) {
  constexpr std::int32_t SeedCake = 30101, Baby = 1, Woodcutter = 11;
  for (const auto& [type, id] : {std::pair(RewardType::Gem, 0),
                                 {RewardType::Exp, 0},
                                 {RewardType::BottleExp, 0},
                                 {RewardType::Item, Timber},
                                 {RewardType::Item, SeedCake},
                                 {RewardType::PiggyDropTable, Baby},
                                 {RewardType::Piggy, Woodcutter},
                                 {RewardType::Unit, Goose}}) {
    SCOPED_TRACE(testing::Message() << "type " << static_cast<int>(type) << ", id " << id);
    const auto tree = []() -> auto& { return *Data().GetMapObjectResourceDictionary().begin()->second; };
    Change([&](PlayerRecord& record) {
      record.MapObjects = {};
      record.Garage.Loadeds.resize(1);
      Proto_CartLoaded& crew = record.Garage.Loadeds.front();
      crew.LoadedType = static_cast<std::int8_t>(LoadedType::Piggy);
      crew.Master_LoadedId = Woodcutter;
      crew.Amount = 1;
    });
    EnterGame();
    Change([](PlayerRecord& record) { record.LastActionTime = 0; });  // however far the client's clock lags
    ASSERT_TRUE(ScriptedPlayer::EnterMap(client));
    ASSERT_TRUE(ScriptedPlayer::SendPiggy(tree()));
    ExpectTheSameAfterAStart();
    Pass(std::chrono::hours(1));

    ASSERT_TRUE(ScriptedPlayer::EnterMap(client));
    tree().SetRare(0, type, id, 1);
    Change([&, treeId = tree().GetUniqueId()](PlayerRecord& record) {
      Proto_MapResourceInfo& info = record.MapObjects.MapResources[treeId];
      info.Rare = true;
      info.RareUnLockTime = 0;
      info.RewardInfo.RewardType = static_cast<std::uint8_t>(type);
      info.RewardInfo.RewardId = id;
      info.RewardInfo.RewardCount = 1;
    });
    ASSERT_TRUE(ScriptedPlayer::TakeYield(client, tree()));
    ExpectTheSameAfterAStart();
  }
}

}  // namespace
}  // namespace talvora
