/*
 * Checks how the objects on a map change with time and with the player's actions: resources,
 * monster groups, birds and dungeons. Objects are added through the state singletons, time moves
 * with pass(), and the results are read from the objects or from what they feed, namely the cart,
 * the player, the items and the stored preferences. The expected values come mostly from the
 * sample tables, so the tests keep to rules such as start plus duration rather than to fixed
 * numbers.
 */
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/records/Battles.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/protocol/messages/records/Maps.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {
namespace {

using Resource = ResourceState::MapObjectResource;
using Group = BattlefieldState::MapObjectMonsterGroup;

constexpr std::int32_t MossyHollow = 2, Cellar = 501;

class WorldStateTest : public StateTest {
 protected:
  WorldStateTest() {
    // GetCart() without an id returns the cart chosen here, and gathered items and birds are
    // loaded into it.
    Carts().AddCart(1, 101);
    Carts().SetCart(1);
    // The first id of the set will do, whichever it is, as the tests only need a resource that the
    // table knows.
    wood = *MapRows().GetMapObjectComposition(MossyHollow)->GetResourceUniqudIdHashSet(MapResourceSort::Wood).begin();
  }
  Resource& tree() {
    // Adding an id that is already there returns the existing object and ignores the Ready passed
    // here. That is why tests can call tree() again and still see the state Collect or Complete.
    return Resources().AddMapObjectResource(MossyHollow, MapResourceSort::Wood, wood, Resource::State::Ready);
  }

  std::int64_t wood;
};

TEST_F(WorldStateTest, AResourceIsGatheredCollectedAndRegrows) {
  const auto row = MapRows().GetMapObjectResource(MossyHollow, MapResourceSort::Wood);
  auto& overview = Resources().GetMapResourceInfoManager();
  int grown = 0;
  tree().onRegen = [&] { ++grown; };

  tree().Collect(Start);
  EXPECT_EQ(tree().GetStateFinishTime(), static_cast<std::uint64_t>(Start + row->GetGatherSecondsTimeLevel1()));
  EXPECT_EQ(overview.GetMapResources(MossyHollow, MapResourceSort::Wood)->size(), 1u);
  // Stops one second short of the end to pin the boundary: the state must still be Collect here
  // and change exactly one second later.
  pass(row->GetGatherSecondsTimeLevel1() - 1);
  EXPECT_EQ(tree().GetState(), Resource::State::Collect);
  pass(1);
  EXPECT_EQ(tree().GetState(), Resource::State::Complete);

  EXPECT_EQ(tree().GatherItem(true, {}), row->GetGatherItemCount());
  EXPECT_EQ(Carts().GetCart()->GetLoadedItemCount(row->GetGatherItemId()), row->GetGatherItemCount());
  tree().Complete();
  // The clock doesn't move between the end of the gathering and Complete(), so the regrowth is
  // added directly to the gathering time.
  const std::int64_t back = Start + row->GetGatherSecondsTimeLevel1() + row->GetRegenSecondsTime();
  EXPECT_EQ(app().preferences().getText("AllResourceRegenCompleteTime"), std::to_string(back));
  pass(row->GetRegenSecondsTime());
  EXPECT_EQ(tree().GetState(), Resource::State::Ready);
  EXPECT_EQ(grown, 1);
  EXPECT_EQ(overview.GetMapResourceInfo(wood), nullptr);

  // Init() clears the time in memory to 0. InitAllResourceRegenCompleteTime() then has to bring
  // back the value that was saved before.
  GameData::Instance().Init();
  EXPECT_EQ(Maps().GetAllResourceRegenCompleteTime(), 0);
  Maps().InitAllResourceRegenCompleteTime();
  EXPECT_EQ(Maps().GetAllResourceRegenCompleteTime(), back);
}

TEST_F(WorldStateTest, ARareBonusRequiresWorkThatStartsInTime) {
  constexpr std::int32_t DoubleWisdom = 1;
  Self().AddBuff(DoubleWisdom, Start + 60);
  tree().SetRare(Start + 1, RewardType::Exp, 0, 10);
  // This work starts one second before the time given to SetRare, so it earns nothing. Started at
  // that very second, it earns the 10 points, doubled to 20 by the buff.
  tree().SetWorkInfo(Resource::State::Complete, Start, Start + 5, 1);
  EXPECT_EQ(tree().GatherRareItem(), 0);
  tree().SetWorkInfo(Resource::State::Complete, Start + 1, Start + 5, 1);
  EXPECT_EQ(tree().GatherRareItem(), 20);
  EXPECT_EQ(Self().Exp(), 20) << "the buff is applied only once";

  // The work info set above stays valid when the rare reward is replaced, so the following rewards
  // can be gathered without another SetWorkInfo.
  tree().SetRare(Start, RewardType::Unit, 1, 3);
  EXPECT_EQ(tree().GetRareGatherUnitCount(), 3);
  EXPECT_EQ(tree().GetRareGatherItemCount(), 0);
  tree().GatherRareItem();
  EXPECT_EQ(Carts().GetCart()->GetLoadedUnitCount(1), 3);

  constexpr std::int32_t SeedCake = 30101;
  tree().SetRare(Start, RewardType::Item, SeedCake, 2);
  EXPECT_EQ(tree().GetRareGatherItemCount(), 0) << "the cake takes up no space in the cart";
  tree().GatherRareItem();
  EXPECT_EQ(Items().GetItemCount(SeedCake), 2);
}

TEST_F(WorldStateTest, LeavingAMapDestroysItsObjects) {
  tree().Collect(Start);
  // A Ref turns false when its object is destroyed, whereas a plain reference would dangle after
  // InitMapObject().
  const Ref<Resource> kept = tree();
  Battlefield().AddMapObjectMonsterGroup(5, 2001, 1, Group::State::Idle);
  Battlefield().AddMapObjectUnit(5, {1, 0, 101});
  GameData::Instance().InitMapObject();
  EXPECT_FALSE(kept);
  EXPECT_EQ(Battlefield().GetMapObjectUnitList(5), nullptr);
  EXPECT_EQ(Battlefield().GetMapObjectMonsterGroup(5), nullptr);
  // With the object gone, nothing moves its record on: the resource info manager outlives the map
  // objects and still says Collect.
  pass(10'000);
  EXPECT_EQ(Resources().GetMapResourceInfoManager().GetMapResourceInfo(wood)->Status, Resource::State::Collect);
}

TEST_F(WorldStateTest, BirdsAreNumberedAndStrengthenedByTheirCart) {
  Group& group = Battlefield().AddMapObjectMonsterGroup(5, 2001, 1, Group::State::Idle);
  const auto stats = UnitRows().GetUnitUpgrade(1, 2);
  constexpr std::int16_t PepperPot = 301;
  // The bonus is looked up by way of the cart's buff. The bird's strength must be that of unit 1
  // at level 2 plus this value, while its maximum health stays as in the table.
  const std::int32_t bonus = SkillRows().GetBuff(CartRows().GetCart(PepperPot)->BuffId)->Value01;
  Proto_DeployedUnit record;
  record.UnitId = 1;
  record.Index = 4;
  record.Level = 2;
  record.HP = 3;
  record.CartId = PepperPot;
  const auto& unit = Battlefield().AddMapObjectUnit(5, BattlefieldState::MapObjectUnit(record));
  EXPECT_EQ(unit.Str, stats->GetStr() + bonus);
  EXPECT_EQ(unit.MaxHp, stats->GetHp());
  EXPECT_EQ(unit.Hp, 3);
  // The bird came with index 4, so the next one gets 5 and can't collide with it.
  EXPECT_EQ(group.GetNextUnitIndex(), 5);
  Battlefield().RemoveMapObjectUnits(5);
  // Removing the units leaves an empty list, unlike InitMapObject(), after which the list itself
  // is null.
  EXPECT_TRUE(Battlefield().GetMapObjectUnitList(5)->empty());
}

TEST_F(WorldStateTest, ABattleIsTimedAndItsRewardsNeedRoom) {
  Group& group = Battlefield().AddMapObjectMonsterGroup(5, 2001, 1, Group::State::Idle);
  group.SetState(Group::State::Battle);
  pass(20);
  EXPECT_EQ(group.GetBattleElapsedTime(), 20);
  // Counted from the start of the battle, not from the current time, which is already 20 seconds
  // later.
  EXPECT_EQ(group.GetBattleRegenTime(), static_cast<std::uint64_t>(Start + 3600));
  group.SetBattleFinishTime(Start + 20);
  group.SetState(Group::State::Regen);
  EXPECT_EQ(group.GetBattleElapsedTime(), 20);
  EXPECT_EQ(group.GetRegenFinishTime(), Start + 20u + group.MasterDataMonsterGroup()->GetRegenSecondsTime());

  auto& player = Self();
  const std::int64_t most = player.GetGoodsMax(Currency::Gem);
  // Leaves room for exactly 50 gems. One reward of 30 fits, but the second makes 60, as the
  // rewards are summed before they are compared with the limit.
  player.SetGoods(Currency::Gem, most - 50);
  group.AddBattleReward(RewardType::Gem, 0, 30);
  group.AddBattleReward(RewardType::Gem, 0, -5);
  group.AddBattleReward(RewardType::None, 0, 5);
  EXPECT_EQ(group.GetBattleRewardCount(), 1) << "neither a negative amount nor None is a reward";
  const auto room = [&] { return Actions::HasRoomHere(group.GetSpoils()); };
  EXPECT_TRUE(room());
  group.AddBattleReward(RewardType::Gem, 0, 30);
  EXPECT_EQ(room(), (Verdict{Verdict::Reason::AtLimit, static_cast<std::int32_t>(Currency::Gem)}));

  // Empties the purse so that all 60 gems can be received without touching the limit.
  player.SetGoods(Currency::Gem, 0);
  group.SetBattleResultRank(3);
  group.ReceiveBattleReward();
  EXPECT_EQ(player.Gem(), 60);
  EXPECT_EQ(player.BottleExp(), group.MasterDataMonsterGroup()->GetRank3Exp());
  group.AddBattleReward(RewardType::Item, 10000, 1000);
  EXPECT_EQ(room().Why, Verdict::Reason::CartRoom);
}

TEST_F(WorldStateTest, AVictoryDropsTheRewardsOfItsStars) {
  Group& group = Battlefield().AddMapObjectMonsterGroup(5, 2001, 1, Group::State::BattleComplete);
  using Drop = std::vector<std::pair<RewardType, std::int32_t>>;
  const auto drop = [&] {
    Drop rewards;
    for (const auto& reward : group.GetBattleReward()) rewards.emplace_back(reward.RewardType, reward.RewardCount);
    return rewards;
  };
  ASSERT_TRUE(group.SetBattleResult(1, 59, 0));
  EXPECT_EQ(drop(), (Drop{{RewardType::Gold, 30}}));
  // The second result replaces the rewards of the first instead of adding to them: the 30 gold are
  // gone, and the last argument, 7, is added to the 50 gold for three stars.
  ASSERT_TRUE(group.SetBattleResult(3, 80, 7));
  const Drop best{{RewardType::Piggy, 1}, {RewardType::Item, 1}, {RewardType::Gold, 50 + 7}};
  EXPECT_EQ(drop(), best);

  // Star counts outside 1 to 3 are refused before anything changes, so the rank and the rewards of
  // the last valid result remain.
  for (const std::int32_t stars : {-1, 0, 4}) {
    EXPECT_FALSE(group.SetBattleResult(stars, 0, 0)) << stars;
    EXPECT_FALSE(group.SetDungeonBattleResult(stars)) << stars;
  }
  EXPECT_EQ(group.GetBattleResultRank(), 3);
  EXPECT_EQ(drop(), best);
}

TEST_F(WorldStateTest, ResourcesKeepTheOrderInWhichTheyWereAdded) {
  // The second 2 neither adds an entry nor moves the first one. A sorted container would give 0,
  // 1, 2 instead of 2, 0, 1.
  for (const std::int64_t offset : {2, 0, 1, 2})
    Resources().AddMapObjectResource(MossyHollow, MapResourceSort::Wood, wood + offset, Resource::State::Ready);
  std::vector<std::int64_t> ids;
  for (const auto& [id, resource] : Resources().GetMapObjectResourceDictionary()) ids.push_back(id - wood);
  EXPECT_EQ(ids, (std::vector<std::int64_t>{2, 0, 1}));
}

TEST_F(WorldStateTest, ADungeonOpensAgainAfterItsTime) {
  Proto_Dungeon record;
  record.MapId = Cellar;
  record.RegenTime = Start + 10;
  Dungeons().SetDungeons({record});
  // The reference is used across the second SetDungeons(), which must therefore update the dungeon
  // in place instead of replacing it.
  auto& cellar = *Dungeons().GetDungeon(Cellar);
  EXPECT_EQ(cellar.GetState(), DungeonState::Dungeon::State::Unlocked) << "the server lists it as open";
  record.Status = 1;
  Dungeons().SetDungeons({record});
  // The dungeon is due at Start + 10, so after nine seconds one remains, and the tenth unlocks it.
  pass(9);
  EXPECT_EQ(cellar.GetState(), DungeonState::Dungeon::State::Regen);
  EXPECT_EQ(cellar.GetRemainTime(), 1u);
  pass(1);
  EXPECT_EQ(cellar.GetState(), DungeonState::Dungeon::State::Unlocked);
}

}  // namespace
}  // namespace talvora
