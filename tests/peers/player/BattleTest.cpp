/*
 * Plays battles and dungeons by sending requests to a player server and comparing result codes,
 * cargo and currency. A battle has to be started, joined by a bird and ended in that order, and an
 * ordinary victory is then collected with a further request, while a dungeon must also be entered
 * first. The fixture edits the stored player record directly to set up a situation, and the
 * server's clock moves ahead only by skipping time, so waiting costs nothing. Refused requests are
 * checked as closely as accepted ones.
 */
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/rules/CartCargo.hpp"
#include "client/state/village/InventoryState.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {
namespace {

using namespace sample;
using LoadedType = CartCargo::LoadedType;

constexpr std::int32_t CellarChest = 30301;
constexpr int Full = static_cast<int>(NetworkResultCode::INVENTORY_FULL);

// The player's cart is in Mossy Hollow, loaded with geese.
class BattleTest : public PlayerServerTest {
 protected:
  void SetUp() override {
    PlayerServerTest::SetUp();
    loadSampleTables();
    cartId = client.Ask(GetAllCartListRequest()).Carts.at(0).CartId;
    Change([&](PlayerRecord& record) {
      record.User.Level = 10;
      // Clearing the cargo makes the counts exact: afterwards only the three geese added below are
      // aboard.
      record.Garage.Loadeds.clear();
    });
    Put(LoadedType::Unit, Goose, 3);
    ModMapCoordinateRequest drive;
    drive.MapId = MossyHollow;
    drive.Cart_GId = cartId;
    ASSERT_EQ(client.Ask(drive).ResultCode, 0);
  }

  // Writes the cargo straight into the record, so no rule about seats or ownership applies. It
  // needs the cart id, which SetUp reads first. Ids are stored in 16 bits; the chest's 30301 still
  // fits below the limit of 32767.
  void Put(LoadedType type, std::int32_t id, std::int16_t count) {
    Change([&](PlayerRecord& record) {
      Proto_CartLoaded& loaded = record.Garage.Loadeds.emplace_back();
      loaded.LoadedType = static_cast<std::int8_t>(type);
      loaded.Game_CartId = cartId;
      loaded.Master_LoadedId = static_cast<std::int16_t>(id);
      loaded.Amount = count;
    });
  }
  // Asks the server rather than the record, and adds up the amounts of all entries of this type,
  // so three geese in one entry count as three.
  std::int64_t Aboard(LoadedType type) {
    std::int64_t count = 0;
    for (const Proto_CartLoaded& each : client.Ask(GetAllCartListRequest()).Loadeds)
      if (each.LoadedType == static_cast<std::int8_t>(type)) count += each.Amount;
    return count;
  }

  static std::int64_t GroupOn(std::int32_t mapId) {
    return MapRows().GetMapObjectComposition(mapId)->GetMonsterGroupDictionary().begin()->first;
  }
  std::int64_t Now() { return peers.Game().Now(); }

  // The member pointer lets one helper start both kinds of battle, whose requests spell the field
  // differently, ID and Id. The time is in seconds.
  template <class Request>
  int Start(std::int64_t Request::* id, std::int64_t group) {
    Request request;
    request.*id = group;
    request.Time = static_cast<std::int32_t>(Now());
    return client.Ask(request).ResultCode;
  }
  // Sends one goose into the battle. Unlike the other requests, this one takes its time in
  // milliseconds, so callers multiply the server's seconds by 1000.
  int Deploy(std::int64_t group, std::int64_t milliseconds) {
    DeployUnitIntoBattleRequest request;
    request.ID = group;
    request.UpdateTime = milliseconds;
    request.Units.emplace_back().UnitId = Goose;
    return client.Ask(request).ResultCode;
  }
  RegisterBattleEndTimeResponse Win(std::int64_t group) {
    RegisterBattleEndTimeRequest request;
    request.ID = group;
    request.EndTime = Now();
    return client.Ask(request);
  }
  EndDungeonBattleResponse WinDungeon(std::int64_t group) {
    EndDungeonBattleRequest request;
    request.Id = group;
    request.Time = Now();
    return client.Ask(request);
  }

  std::int16_t cartId = 0;
};

TEST_F(BattleTest, AVictoryIsRewardedOnceAndTheMonstersReturnLater) {
  const std::int64_t group = GroupOn(MossyHollow);
  EXPECT_NE(Win(group).ResultCode, 0) << "there was no battle";
  ASSERT_EQ(Start(&StartBattleRequest::ID, group), 0);
  EXPECT_NE(Win(group).ResultCode, 0) << "no bird fought";
  EXPECT_EQ(Deploy(group, Now() * 1000), 0);
  // One of the three geese has left the cart for the battle.
  EXPECT_EQ(Aboard(LoadedType::Unit), 2);

  const RegisterBattleEndTimeResponse won = Win(group);
  ASSERT_EQ(won.ResultCode, 0);
  EXPECT_EQ(won.StarCount, 3) << "the battle was short";
  EndBattleRequest collect;
  collect.ID = group;
  collect.Time = static_cast<std::int32_t>(Now());
  // Gold is read before collecting, because the victory alone isn't what the comparison below
  // measures.
  const std::int64_t gold = client.Ask(UserDataRequest()).Gold;
  EXPECT_EQ(client.Ask(collect).ResultCode, 0);
  EXPECT_GT(client.Ask(UserDataRequest()).Gold, gold);
  // The same request a second time must be refused, or a repeated message would pay twice.
  EXPECT_NE(client.Ask(collect).ResultCode, 0);
  QueryBattleStatusDataRequest look;
  look.mapIndex = MossyHollow;
  EXPECT_FALSE(client.Ask(look).BattleFields.Find(group)) << "the birds would still be there on the next visit";
  EXPECT_NE(Start(&StartBattleRequest::ID, group), 0) << "the monsters haven't returned yet";

  // An hour is enough for the monsters to return, so the start that was just refused is now
  // accepted.
  peers.Game().SkipTime(std::chrono::hours(1));
  EXPECT_EQ(Start(&StartBattleRequest::ID, group), 0);
}

TEST_F(BattleTest, AVictoryAtTheTimeLimitEarnsTwoStarsAndRandomGold) {
  const std::int64_t group = GroupOn(MossyHollow);
  const auto row =
      MonsterRows().GetMonsterGroup(MapRows().GetMapObjectComposition(MossyHollow)->GetMonsterGroupId(group), 10);
  StartBattleRequest start;
  start.ID = group;
  start.Time = static_cast<std::int32_t>(Now());
  ASSERT_EQ(client.Ask(start).ResultCode, 0);
  ASSERT_EQ(Deploy(group, Now() * 1000), 0);
  // The clock moves by the same number of seconds as the end time below, so that time doesn't lie
  // in the server's future. Reaching the limit exactly already loses the third star.
  peers.Game().SkipTime(std::chrono::seconds(row->GetRank3SecondTimeLimit()));
  RegisterBattleEndTimeRequest end;
  end.ID = group;
  end.EndTime = start.Time + row->GetRank3SecondTimeLimit();
  const RegisterBattleEndTimeResponse won = client.Ask(end);
  EXPECT_EQ(won.StarCount, 2);
  EXPECT_GE(won.RandomGold, 1);
  EXPECT_LE(won.RandomGold, 10);
}

TEST_F(BattleTest, BirdsOfOneKindShareACoolTime) {
  // The time is taken once so that the offsets below are all measured from the first deployment.
  const std::int64_t group = GroupOn(MossyHollow), now = Now();
  ASSERT_EQ(Start(&StartBattleRequest::ID, group), 0);
  EXPECT_EQ(Deploy(group, now * 1000), 0);
  // Half a second later the goose's cool time is still running.
  EXPECT_NE(Deploy(group, now * 1000 + 500), 0);
  EXPECT_NE(Deploy(group, (now + 3600) * 1000), 0) << "a future time counts as now";
  // The two refused deployments took no birds: three minus the one accepted leaves two.
  EXPECT_EQ(Aboard(LoadedType::Unit), 2);
  peers.Game().SkipTime(std::chrono::minutes(1));
  EXPECT_EQ(Deploy(group, (now + 60) * 1000), 0);
}

TEST_F(BattleTest, ADungeonGivesOneChestEachTimeItOpens) {
  const std::int64_t group = GroupOn(GriffinCellar);
  DungeonEnterRequest enter;
  enter.MapId = GriffinCellar;
  enter.CartId = cartId;
  ASSERT_EQ(client.Ask(enter).ResultCode, 0);
  ASSERT_EQ(Start(&StartDungeonBattleRequest::Id, group), 0);
  EXPECT_NE(WinDungeon(group).ResultCode, 0) << "no bird fought";
  ASSERT_EQ(Deploy(group, Now() * 1000), 0);
  // The ordinary ending must not work for a dungeon battle, even though a bird has fought.
  EXPECT_NE(Win(group).ResultCode, 0) << "that would pay out the chest and leave the dungeon open";
  const EndDungeonBattleResponse won = WinDungeon(group);
  ASSERT_EQ(won.ResultCode, 0);
  EXPECT_EQ(Aboard(LoadedType::Item), 1);

  EXPECT_EQ(client.Ask(enter).ResultCode, static_cast<int>(NetworkResultCode::INVALID_OBJECT_STATE));
  // The result of this start is deliberately not checked. Whatever it is, the ending after it must
  // fail and the chest count must stay at one.
  Start(&StartDungeonBattleRequest::Id, group);
  EXPECT_NE(WinDungeon(group).ResultCode, 0) << "the player hasn't entered again";
  EXPECT_EQ(Aboard(LoadedType::Item), 1);

  DungeonRegenRequest reopen;
  reopen.MapIndex = GriffinCellar;
  // With 1201 seconds left and 480 saved by each gem, two gems cover only 960, so the price is
  // rounded up to three and 17 of the 20 gems remain.
  reopen.CurrentTime = won.RegenTime - 1201;  // a gem saves eight minutes
  Change([](PlayerRecord& record) { record.User.Gem = 20; });
  // Brings the server's clock to the time stated in the request, so both agree on how much is left
  // to pay for.
  peers.Game().SkipTime(std::chrono::seconds(reopen.CurrentTime - Now()));
  const DungeonRegenResponse paid = client.Ask(reopen);
  EXPECT_EQ(paid.decreased_gem, 3);
  EXPECT_EQ(client.Ask(UserDataRequest()).Gem, 17);
  EXPECT_EQ(client.Ask(enter).ResultCode, 0);
}

TEST_F(BattleTest, AChestStaysClosedIfThereIsNoRoomForItsContents) {
  Put(LoadedType::Item, CellarChest, 1);
  OpenDungeonDropBoxRequest open;
  open.cartId = cartId;
  open.itemId = CellarChest;
  // Whichever material comes first in the inventory is used to fill the storage.
  const std::int32_t timber = client.Ask(InventoryDataRequest()).MaterialList.at(0).Id;
  const auto setTimber = [&](std::int32_t count) {
    Change([&](PlayerRecord& record) {
      for (Proto_UserInventoryItem& item : record.Inventory.MaterialList)
        if (item.Id == timber) item.Amount = count;
    });
  };

  setTimber(10'000);
  EXPECT_EQ(client.Ask(open).ResultCode, Full) << "the storage is already overfull";
  // The timber is removed before entering the game, so the empty space read from the game's state
  // below is the space without any timber. Setting the amount to that number then fills the
  // storage exactly, with no place left.
  setTimber(0);
  EnterGame();
  setTimber(static_cast<std::int32_t>(Items().GetMaterialItemInventoryEmptySpace()));
  const std::int64_t gold = client.Ask(UserDataRequest()).Gold;
  const OpenDungeonDropBoxResponse full = client.Ask(open);
  EXPECT_EQ(full.ResultCode, Full);
  ASSERT_EQ(full.rewards.size(), 1u) << "the client needs the reward to name the full storage";
  EXPECT_EQ(full.rewards[0].RewardType, static_cast<std::uint8_t>(RewardType::Item));
  EXPECT_EQ(Aboard(LoadedType::Item), 1);
  // The refusal is complete: the chest stays aboard and no gold is paid out in advance.
  EXPECT_EQ(client.Ask(UserDataRequest()).Gold, gold);
  // If each attempt drew a new reward, a player with a full storage could repeat the request until
  // a better one came up.
  for (int again = 0; again < 5; ++again)
    EXPECT_EQ(client.Ask(open).rewards, full.rewards) << "the reward isn't drawn again";

  // A single piece of timber leaves plenty of room, so the same chest now opens, disappears from
  // the cart and can't be opened again.
  setTimber(1);
  EXPECT_EQ(client.Ask(open).ResultCode, 0);
  EXPECT_EQ(Aboard(LoadedType::Item), 0);
  EXPECT_GT(client.Ask(UserDataRequest()).Gold, gold);
  EXPECT_NE(client.Ask(open).ResultCode, 0);
}

}  // namespace
}  // namespace talvora
