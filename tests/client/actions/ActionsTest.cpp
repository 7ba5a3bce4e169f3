// Tests the checks and costs of actions. The expected numbers are calculated from the sample world's tables.
// tests/peers/player tests that the server reaches the same state.
#include "client/actions/carts/Cargo.hpp"
#include "client/actions/carts/Crew.hpp"
#include "client/actions/carts/Garage.hpp"
#include "client/actions/carts/Trips.hpp"
#include "client/actions/map/Battles.hpp"
#include "client/actions/map/Functions.hpp"
#include "client/actions/map/Gathering.hpp"
#include "client/actions/trade/Shop.hpp"
#include "client/actions/village/Birds.hpp"
#include "client/actions/village/Buildings.hpp"
#include "client/actions/village/Factories.hpp"
#include "client/actions/village/Piggies.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/masterdata/Carts.hpp"
#include "client/protocol/messages/records/Guilds.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Battle.hpp"
#include "client/state/rules/checks/Bushes.hpp"
#include "client/state/rules/checks/Quests.hpp"
#include "client/state/rules/checks/Social.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UncalledPiggyFunctions.hpp"
#include "client/state/village/UnitState.hpp"
#include "tests/client/state/StateTest.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {

// GoogleTest finds this function by the namespace of Verdict, so it has to stay outside the
// unnamed namespace below. Without it, a failed comparison would not show the reason and the
// numbers in readable form.
void PrintTo(const Verdict& verdict, std::ostream* out) {
  *out << "reason " << static_cast<int>(verdict.Why) << ", id " << verdict.Id << ", amount " << verdict.Amount;
}

namespace {

using namespace Actions;
using namespace sample;
using enum Verdict::Reason;
using LoadedType = Cart::LoadedType;

constexpr std::int32_t Heron = 3, Woodcutter = 11, Carpenter = 21, Spoon = 20001, Skewer = 20201, SeedCake = 30101,
                       Lumbermill = 1000, AppleTree = 13001, Baby = 1, MarketPass = 30001;

// The amount is what is missing, not the price: 399 gold for a price of 400 gives 1.
Verdict Lacks(Currency currency, std::int64_t amount) { return {Goods, static_cast<std::int32_t>(currency), amount}; }
// `by` is the number of pieces that don't fit: two more pieces in a store with 59 of 60 give 1.
Verdict Full(InventoryType inventory, std::int64_t by) { return {Room, static_cast<std::int32_t>(inventory), by}; }

class ActionsTest : public StateTest {
 protected:
  ActionsTest() {
    self().IsEventStart = true;
    // Both kinds are added with a count of zero. Tests that need birds in the village add them.
    for (const std::int32_t bird : {std::int32_t{Goose}, Heron}) Units().AddUnit(bird, 0, false);
  }

  PlayerState::Player& self() { return Self(); }
  InventoryState::InventoryManager& items() { return Items(); }
  // The building has to exist in the test's village, as the pointer is not checked.
  Building& own(BuildingType type) { return *Buildings().GetOwnBuilding(type); }
  void give(std::int32_t itemId, std::int64_t count) { items().AddItem(itemId, count, 0, false); }
};

TEST_F(ActionsTest, ABuildingLoadedUnderConstructionIsFinishedOnce) {
  Proto_Building record;
  record.UID = 90;
  record.BuildingId = Lumbermill;
  record.Level = 1;
  record.Status = static_cast<std::uint8_t>(Building::State::Setup);
  // For a building under construction this is the time at which it will be finished, here ten
  // seconds from now.
  record.Variable = Start + 10;
  Buildings().SetBuildingData({record});
  Building& mill = *Buildings().GetOwnBuilding(90);
  int timesOver = 0;
  mill.OnProgressTimeOver.Add([&] { ++timesOver; });

  // The rest of the construction time can be skipped for one gem, and the player has none.
  EXPECT_EQ(CanFinish(mill), Lacks(Currency::Gem, 1));
  EXPECT_EQ(CanUpgrade(mill).Why, WrongState);
  pass(12);
  EXPECT_EQ(timesOver, 1);
  EXPECT_TRUE(Finish(mill));
  EXPECT_EQ(mill.Status, Building::State::Normal);
  EXPECT_FALSE(Finish(mill)) << "a second tap";
  // The refused second tap must not send another request either.
  EXPECT_EQ(reported<BuildingSetUpCompleteRequest>().size(), 1u);
}

TEST_F(ActionsTest, AnUpgradeReportsEachObstacleInTurnAndAddsCapacity) {
  Building& camp = own(BuildingType::BirdCamp);
  // The obstacles appear one at a time, in a fixed order: level, gold, items. Each step removes
  // just the one reported before, so a changed order of the checks fails here.
  EXPECT_EQ(CanUpgrade(camp), (Verdict{PlayerLevel, 0, 4}));
  self().SetLevel(4);
  self().SetGold(399);
  EXPECT_EQ(CanUpgrade(camp), Lacks(Currency::Gold, 1));
  self().SetGold(400);
  // The upgrade takes twelve pieces of timber, so nine leave three to find. Each missing piece
  // costs one gem.
  give(Timber, 9);
  give(Skewer, 2);
  EXPECT_EQ(CanUpgrade(camp), (Verdict{Item, Timber, 3}));
  EXPECT_EQ(Upgrade(camp, Missing::BuyForGems), Lacks(Currency::Gem, 3));
  EXPECT_EQ(self().Gold(), 400) << "a refusal costs nothing";

  self().SetGem(10);
  EXPECT_TRUE(Upgrade(camp, Missing::BuyForGems));
  // The purchase uses up 400 gold, the nine pieces of timber and three of the ten gems.
  EXPECT_EQ(std::tuple(self().Gold(), self().Gem(), items().GetItemCount(Timber)), std::tuple(0, 7, 0));
  // Herons need a camp of level 2. The upgrade has only been started, so the old level and the old
  // capacity of 30 still count.
  EXPECT_EQ(CanOrderBirds(Heron), (Verdict{BuildingLevel, 0, 2}));
  EXPECT_EQ(Units().GetUnitInventorySize(), 30);

  pass(90);  // half of the three minutes, which cost three gems
  {
    // The braces set the lifetime of the result: the experience is credited only when `finished`
    // is destroyed. The gems are paid at once: half of three is 1.5, rounded up to 2, which leaves
    // 5 of 7.
    const ActionResult finished = Finish(camp);
    EXPECT_EQ(self().Gem(), 5);
    EXPECT_EQ(finished.Gained.at(0).Reward.RewardCount, 40);
    EXPECT_EQ(self().Exp(), 0) << "it is still flying";
  }
  EXPECT_EQ(self().Exp(), 40);
  EXPECT_EQ(Units().GetUnitInventorySize(), 45);
  self().SetGold(19);
  EXPECT_TRUE(OrderBirds(Heron)) << "although the player has never had one";
  EXPECT_EQ(Units().GetUnitId(0), Heron);
}

TEST_F(ActionsTest, EachCapacityComesFromItsOwnColumn) {
  // At level 3 the capacities checked below all differ from one another, so reading a neighbouring
  // column can't go unnoticed.
  for (const auto& building : Buildings().GetOwnBuildings()) building->SetLevel(3);
  const auto& piggies = Piggies();
  EXPECT_EQ(GetBabyPiggyInventorySize(piggies), 20);
  EXPECT_EQ(piggies.GetCollectPiggyInventorySize(), 42);
  EXPECT_EQ(GetMakePiggyInventorySize(piggies), 33);
  EXPECT_EQ(Units().GetUnitInventorySize(), 62);
  EXPECT_EQ(items().GetMaterialItemInventorySize(), 200);
  EXPECT_EQ(items().GetProductItemInventorySize(), 110);
  EXPECT_EQ(GetCartLabInventoryEmptySpace(), 7);

  Carts().AddCart(1, 102);
  const CartCapacity places = Carts().GetCart(1)->GetCapacity();
  EXPECT_EQ(std::tuple(places.Workers, places.Cargo), std::tuple(14, 32));
  Carts().AddCart(2, 201);
  // This cart has places for piggies only. A capacity of zero is a valid value.
  EXPECT_EQ(Carts().GetCart(2)->GetTotalSpaceForUnits(), 0);
  EXPECT_EQ(Carts().GetCart(2)->GetTotalSpaceForPiggys(), 8);
}

TEST_F(ActionsTest, BuildingsCanOnlyBePlacedOnFreeCells) {
  self().SetGold(1000);
  // A building made here takes no cells until it is placed, so a test can create candidates just
  // to ask about them.
  const auto treeAt = [&](std::int32_t x, std::int32_t y) {
    return Buildings().CreateBuilding(AppleTree, 1, Building::State::Prepare, Building::Rotate::Rotate0, x, y);
  };
  const auto first = treeAt(-30, -10), second = treeAt(-20, -10);
  EXPECT_TRUE(Actions::Place(first));
  EXPECT_TRUE(Actions::Place(second));
  EXPECT_NE(first->UniqueId, second->UniqueId);
  EXPECT_EQ(CanPlace(*treeAt(-30, -10)).Why, Verdict::Reason::CellsTaken);
  EXPECT_EQ(CanPlace(*treeAt(120, 120)).Why, Verdict::Reason::CellsTaken);

  // Moves the second tree onto the first. The refused move has to put it back to `from`, and
  // confirming a tree at its old place succeeds without a request to the server.
  const Spot from = Spot::Of(*second);
  Spot::Of(*first).ApplyTo(*second);
  EXPECT_FALSE(ConfirmMove(*second, from));
  EXPECT_EQ(Spot::Of(*second), from);
  EXPECT_TRUE(ConfirmMove(*second, from));
  EXPECT_TRUE(reported<BuildingMoveRequest>().empty());

  EXPECT_TRUE(MoveToInventory(*first));
  // With no gold left, placing can succeed only by using the tree from the inventory.
  self().SetGold(0);
  EXPECT_TRUE(Actions::Place(treeAt(-30, -10))) << "the stored tree is free";
}

TEST_F(ActionsTest, AMillThatGrowsNeedsTheCellsBehindIt) {
  // Level, gold and gems are plentiful, and missing items are bought for gems, so that the cells
  // remain the only possible obstacle.
  self().SetLevel(20);
  self().SetGold(100'000);
  self().SetGem(10'000);
  Building& mill = own(BuildingType::Factory);
  Spot{-30, -10}.ApplyTo(mill);
  // Sets the level directly and asks for the step to the next one: 3 checks the upgrade to level
  // 4.
  const auto canUpgradeAt = [&](std::int32_t level) {
    mill.SetLevel(level);
    return CanUpgrade(mill, Missing::BuyForGems);
  };
  EXPECT_TRUE(canUpgradeAt(3));
  const auto treeAt = [&](std::int32_t y) {
    return Buildings().CreateBuilding(AppleTree, 1, Building::State::Prepare, Building::Rotate::Rotate0, -30, y);
  };
  // Searches from the mill's own row for the first one where a tree fits. The tree then stands
  // directly behind the mill, on cells that the larger mill needs.
  std::int32_t behind = -10;
  while (!CanPlace(*treeAt(behind))) ++behind;
  EXPECT_TRUE(Actions::Place(treeAt(behind)));
  EXPECT_EQ(canUpgradeAt(3).Why, Verdict::Reason::CellsTaken);
  EXPECT_TRUE(canUpgradeAt(2)) << "the third level is no larger";
}

TEST_F(ActionsTest, CollectingItemsLeavesThoseWithoutRoomInTheFactory) {
  const Building& mill = own(BuildingType::Factory);
  // A spoon takes two pieces, so three jobs leave one of the seven.
  give(Timber, 7);
  for (int job = 0; job < 3; ++job) EXPECT_TRUE(Make(mill, Spoon));
  // Timber is short as well at this point, but the full slots are reported first.
  EXPECT_EQ(CanMake(mill, Spoon).Why, SlotsTaken);
  EXPECT_EQ(CanMake(mill, Skewer).Why, Unknown);
  // Once the three jobs are done the slots are free again. The missing timber becomes the
  // obstacle, and there is nothing left to speed up.
  for (int job = 0; job < 3; ++job) pass(21);
  EXPECT_EQ(CanMake(mill, Spoon), (Verdict{Item, Timber, 1}));
  EXPECT_EQ(CanFinishMaking(mill).Why, WrongState);

  // A job now takes four pieces instead of two, and one is there, so three are missing.
  Piggies().GetPiggy(Carpenter)->SetLevel(4);
  EXPECT_EQ(CanMake(mill, Spoon), (Verdict{Item, Timber, 3})) << "a piggy of a higher level makes more at a time";

  // 58 skewers leave room for two of the three spoons. The third stays in the factory's list, and
  // the next attempt reports that one place is missing.
  give(Skewer, 58);  // the capacity is 60
  EXPECT_TRUE(CollectItems(mill));
  EXPECT_EQ(items().GetItemCount(Spoon), 2);
  EXPECT_EQ(items().GetItemCompleteList(mill.UniqueId).size(), 1u);
  EXPECT_EQ(CanCollectItems(mill), Full(InventoryType::Product, 1));
}

TEST_F(ActionsTest, BirdLevelsAreLimitedByTheCampAndSkillsNeedCakes) {
  self().SetGold(10'000);
  EXPECT_TRUE(LevelUpBird(Goose));
  // At camp level 1 the goose reaches level 2 and no further. The refusal takes no gold: only the
  // 80 of the first step are gone.
  EXPECT_EQ(LevelUpBird(Goose), (Verdict{BuildingLevel, 0, 2}));
  EXPECT_EQ(self().Gold(), 10'000 - 80);

  own(BuildingType::BirdCamp).SetLevel(2);
  // The skill takes four cakes, so one is missing.
  give(SeedCake, 3);
  EXPECT_EQ(LevelUpSkill(Goose), (Verdict{Item, SeedCake, 1}));

  Piggies().AddPiggy(Woodcutter, 1, false);
  EXPECT_EQ(CanSellPiggies({{Woodcutter, 2}}), (Verdict{Verdict::Reason::Piggy, Woodcutter, 1}));
  EXPECT_EQ(CanGrowPiggy(PiggyType::MAKE, Woodcutter).Why, Unknown) << "only baby piggies can grow";
  // A piggy can be fed with another of its own kind, but not with a kind that the player doesn't
  // have.
  EXPECT_TRUE(CanFeedPiggy(Woodcutter, Woodcutter));
  EXPECT_EQ(CanFeedPiggy(Woodcutter, Woodcutter + 1), (Verdict{Verdict::Reason::Piggy, Woodcutter + 1, 1}));
  Piggies().GetPiggy(Woodcutter)->SetLevel(2);
  EXPECT_EQ(CanFeedPiggy(Woodcutter, Woodcutter), (Verdict{BuildingLevel, 0, 2}));

  EXPECT_TRUE(CanSellPiggies({{Woodcutter, 1}}));
  // Replaces the whole table by a single row without a price, so this has to stay the last step of
  // the test. The same sale was possible just before, which leaves the row as the reason for the
  // refusal.
  Master_PiggyDatas piggies;
  Master_PiggyData& notForSale = piggies.Data.emplace_back();
  notForSale.PiggyId = notForSale.ItemGroupId = Woodcutter;
  MasterData::Instance().SetPiggyData(piggies);
  EXPECT_EQ(CanSellPiggies({{Woodcutter, 1}}).Why, Unknown);
}

TEST_F(ActionsTest, PiggiesBecomeAvailableWithThePlayersLevel) {
  constexpr std::int32_t MoonDew = 10005;
  constexpr std::int32_t DewCatcher = 16;  // the eleventh piggy: ten are available at level 7, twelve at level 8
  self().SetLevel(7);
  EXPECT_EQ(CanFeedPiggy(DewCatcher, Woodcutter).Why, Unknown);
  // The test never adds this piggy: reaching the level is enough to make it appear.
  EXPECT_FALSE(Piggies().GetPiggy(DewCatcher));
  EXPECT_EQ(CanBuyOffer(MoonDew, 1, 0), (Verdict{PlayerLevel, 0, 8})) << "the player can't buy it at a stand either";
  self().SetLevel(8);
  // Other refusals are fine here. What matters is that the piggy is now known.
  EXPECT_NE(CanFeedPiggy(DewCatcher, Woodcutter).Why, Unknown);
  EXPECT_TRUE(Piggies().GetPiggy(DewCatcher));
}

TEST_F(ActionsTest, TheShopLimitsPurchases) {
  constexpr std::int32_t Hour = 3600, Day = 24 * Hour;
  self().SetLevel(4);
  self().SetGold(1000);
  self().SetGem(1000);
  EXPECT_EQ(CanBuyInShop(301).Why, WrongState) << "the offer hasn't started";
  EXPECT_EQ(CanBuyInShop(202), (Verdict{PlayerLevel, 0, 5}));
  // Long enough for offer 301 to start.
  pass(100 * Day);
  // `limit` is the number of purchases that still have to succeed, and `wait` the seconds until
  // the next attempt. The rows share one history, so the third continues the second: 1 + 14,391
  // seconds after the purchase it is still too early, and 18 seconds later the 14,400 are over.
  const struct {
    std::int32_t id, limit, wait;
    bool isBack;
  } offers[] = {
      {205, 5, Day, true},            // limit: five per day
      {203, 1, 4 * Hour - 9, false},  // limit: one in four hours
      {203, 0, 18, true},             // the four hours are over
      {210, 3, Day, false},           // limit: three per week
      {301, 1, 400 * Day, false},     // limit: once
  };
  for (const auto& [id, limit, wait, isBack] : offers) {
    for (std::int32_t bought = 0; bought < limit; ++bought) {
      EXPECT_TRUE(CanBuyInShop(id)) << id << " after " << bought;
      // Records the purchase without paying, so gold and gems can't run out and hide the limit.
      History().AddShopPurchaseInfo(id, Timer::GetUtcDateTime());
      pass(1);
    }
    EXPECT_EQ(CanBuyInShop(id).Why, AtLimit) << id;
    pass(wait);
    EXPECT_EQ(bool(CanBuyInShop(id)), isBack) << id;
  }
}

TEST_F(ActionsTest, TheMarketOnlyTradesWhatItAndThePlayerHave) {
  self().SetGold(1000);
  // Buying is limited by the five on offer, selling by the two that the player holds. An amount of
  // zero is refused in both directions, and 1000 gold is enough for each purchase, so money is
  // never the obstacle.
  const MarketGood good{.Price = 10, .OnOffer = 5, .Held = 2};
  EXPECT_EQ(CanBuyAtMarket(good, 0).Why, AtLimit);
  EXPECT_TRUE(CanBuyAtMarket(good, 5));
  EXPECT_EQ(CanBuyAtMarket(good, 6).Why, AtLimit);
  EXPECT_EQ(CanSellAtMarket(good, 0).Why, AtLimit);
  EXPECT_TRUE(CanSellAtMarket(good, 2));
  EXPECT_EQ(CanSellAtMarket(good, 3).Why, AtLimit);
}

TEST_F(ActionsTest, AGuildLimitsDonationsAndOnlyItsMasterLevelsItUp) {
  self().SetGold(10'000);
  self().HasJoinedGuild = true;
  Proto_GuildInfo record;
  record.Level = 1;
  // Far more experience than needed, so that the missing rank is what prevents the next level.
  record.Exp = 1'000'000;
  const auto guild = std::make_shared<GuildState::GuildInfo>(record);
  Guilds().SetMyGuildInfo(guild);
  EXPECT_EQ(CanDonate(99).Why, AtLimit);
  EXPECT_TRUE(CanDonate(100));
  EXPECT_EQ(CanDonate(501).Why, AtLimit) << "the guild has room for 500 stars";
  // Leaves room for 50 stars, less than the usual minimum of 100. Without this exception a guild
  // could never be filled up.
  guild->SetGuildStar(450);
  EXPECT_TRUE(CanDonate(50)) << "the remaining room may be below the minimum";

  EXPECT_EQ(CanLevelUpGuild().Why, WrongState);
  self().IsGuildMaster = true;
  EXPECT_TRUE(CanLevelUpGuild());
}

TEST_F(ActionsTest, AFastVictoryEarnsMoreStars) {
  constexpr std::int32_t NutThieves = 2001;
  const auto group = MonsterRows().GetMonsterGroup(NutThieves, 1);
  const struct {
    std::int64_t seconds;
    std::int32_t stars, exp;
  } victories[] = {{29, 3, 12}, {30, 2, 9}, {59, 2, 9}, {60, 1, 6}};
  for (const auto& [seconds, stars, exp] : victories) {
    EXPECT_EQ(StarsFor(*group, seconds), stars) << seconds;
    EXPECT_EQ(BottleExpFor(*group, stars), exp) << seconds;
  }
}

TEST_F(ActionsTest, AHigherPiggyOfABuffedCartGathersFasterAndMore) {
  constexpr std::int32_t Birchwind = 3, HarvestWhale = 205;
  self().SetLevel(20);
  Piggies().GetPiggy(Woodcutter)->SetLevel(7);
  Carts().AddCart(1, HarvestWhale);
  Carts().SetCart(1);
  Cart& cart = *Carts().GetCart();
  const auto layout = MapRows().GetMapObjectComposition(Birchwind);
  const std::int64_t id = *layout->GetResourceUniqudIdHashSet(MapResourceSort::Wood).begin();
  Resource& tree = Resources().AddMapObjectResource(Birchwind, MapResourceSort::Wood, id, Resource::State::Ready);
  // The player owns a woodcutter, but it has to be aboard the cart to be sent.
  EXPECT_EQ(CanSendPiggy(tree), (Verdict{Verdict::Reason::Piggy, Woodcutter, 1}));

  cart.AddLoadedPiggys(Woodcutter, 2);
  EXPECT_TRUE(SendPiggy(tree));
  EXPECT_FALSE(SendPiggy(tree)) << "a second tap";
  // The result is rounded down after each reduction: 24.6 to 24, then 20.4 to 20.
  EXPECT_EQ(tree.GetRemainTime(), 20u);  // 30 s minus 18 % is 24 s, and 24 s minus 15 % is 20 s
  pass(20);
  // The cart holds 96 items and the yield is 24. With 73 skewers only 23 places are left, and
  // taking one away makes it fit exactly.
  cart.AddLoadedItems(Skewer, 96 - 23);
  EXPECT_EQ(CanCollectYield(tree).Why, CartRoom);
  cart.RemoveLoadedItems(Skewer, 1);
  const auto roomFor = [](RewardType type, std::int32_t id, std::int32_t count) {
    Rewards gift;
    gift.Add(type, id, count);
    return HasRoomHere(gift).Why;
  };
  EXPECT_EQ(roomFor(RewardType::Item, Timber, 24), None) << "fills the cart exactly";
  EXPECT_EQ(roomFor(RewardType::Item, Timber, 25), CartRoom);
  EXPECT_EQ(roomFor(RewardType::Piggy, Baby, 25), CartRoom);
  EXPECT_EQ(roomFor(RewardType::Unit, Goose, 1), CartRoom) << "rewards can't add birds to the cart";
  EXPECT_EQ(roomFor(RewardType::Item, MarketPass, 25), None) << "tickets go to the village, not into the cart";
  EXPECT_EQ(roomFor(RewardType::FriendPoint, 0, 1001), AtLimit);
  EXPECT_TRUE(CollectYield(tree).value());
  EXPECT_EQ(cart.GetLoadedItems(), (Cart::Counts{{Skewer, 72}, {Timber, 3 * 8}})) << "in the order of loading";
  // The piggy that was sent out is aboard again after the collection.
  EXPECT_EQ(cart.GetLoadedPiggyCount(Woodcutter), 2);
}

TEST_F(ActionsTest, AFunctionCostsATicketThenGoldFortyTimesADayThenGems) {
  constexpr auto First = FunctionPrice::First;
  const auto row = FunctionRows().GetFunction(1);
  // Pays for exactly forty uses and leaves 200, which shows below that the later use took no gold.
  self().SetGoods(Currency::Gold, 40 * row->PriceValue01 + 200);
  self().SetGoods(Currency::Gem, 3);
  items().AddItem(row->ItemId, 1, Start, false);
  // The ticket is spent first and doesn't count as one of the forty uses.
  EXPECT_EQ(Pay(FunctionId::SendAll, Start), FunctionPrice::Item);
  for (int use = 0; use < 40; ++use) EXPECT_EQ(Pay(FunctionId::SendAll, Start), First);
  EXPECT_EQ(Pay(FunctionId::SendAll, Start), FunctionPrice::Second);
  EXPECT_EQ(self().Gold(), 200);
  // A use costs two gems. The first leaves one of three, so one is missing for the next.
  EXPECT_EQ(CanPay(FunctionId::SendAll), Lacks(Currency::Gem, 1));
  EXPECT_EQ(FindPayablePrice(FunctionId::Whistle), First) << "each function counts its own uses";
  pass(24 * 60 * 60);
  EXPECT_EQ(FindPayablePrice(FunctionId::SendAll), First);
}

TEST_F(ActionsTest, SendingAllSkipsFarmsAndIsFreeIfNoPiggyGoes) {
  constexpr std::int32_t Farmhand = 17;
  Carts().AddCart(1, 101);
  Carts().SetCart(1);
  // The farmhand could work on the farm, but sending all leaves farms out. The stump is still
  // growing back, so nobody has anything to do.
  Carts().GetCart()->AddLoadedPiggys(Farmhand, 1);
  self().SetGoods(Currency::Gold, 100);
  Resource* farm = &Resources().AddMapObjectResource(MossyHollow, MapResourceSort::Farm, 1, Resource::State::Ready);
  Resource* stump = &Resources().AddMapObjectResource(MossyHollow, MapResourceSort::Wood, 2, Resource::State::Regen);
  EXPECT_EQ(SendAllPiggies(std::array{farm, stump}).Why, Verdict::Reason::Piggy);
  // Without the farm in the list the reason changes: the only resource left isn't ready.
  EXPECT_EQ(SendAllPiggies(std::array{stump}).Why, WrongState);
  EXPECT_EQ(self().Gold(), 100);
}

TEST_F(ActionsTest, MonstersGetStrongerWithTheirLevelAndBirdsWithTheirCart) {
  constexpr std::int32_t Squirrel = 1, PepperPot = 301, StormRooster = 305;
  const BattlefieldState::MapObjectMonster squirrel(1, Squirrel, 7);
  // Level 7 is six steps above the first. Together they add 6 strength and 63 hit points to the
  // values of level 1.
  EXPECT_EQ(squirrel.Str, 5 + 6);
  EXPECT_EQ(squirrel.MaxHp, 45 + 63);

  Units().GetUnit(Goose)->SetLevel(3);  // strength 14, 270 hit points
  const BattlefieldState::MapObjectUnit sharp(Goose, 0, PepperPot), stout(Goose, 1, StormRooster);
  // The first cart adds 5 to the strength of 14 and nothing to the hit points. The second adds 15
  // and 40.
  EXPECT_EQ(std::pair(std::int32_t{sharp.Str}, std::int32_t{sharp.Hp}), std::pair(19, 270));
  EXPECT_EQ(std::pair(std::int32_t{stout.Str}, std::int32_t{stout.Hp}), std::pair(29, 310));
}

TEST_F(ActionsTest, AFlyingCrewNeedsCapacity) {
  Carts().AddCart(1, 101);
  Cart& cart = *Carts().GetCart(1);
  Units().AddUnit(Goose, 9, false);
  {
    // While `flying` exists, the birds don't count as crew yet, but their places are already
    // taken. Without that, a quick second tap could overfill the cart. They land at the closing
    // brace.
    const ActionResult flying = AddCrew(cart, LoadedType::Unit, Goose, 6);
    EXPECT_EQ(cart.TotalUnitCount(), 0);
    EXPECT_EQ(CanAddCrew(cart, LoadedType::Unit, Goose).Why, CartRoom);
  }
  EXPECT_EQ(cart.TotalUnitCount(), 6);
  // Three geese stayed at home, which makes 28 birds with the herons. The six from the cart would
  // make 34, four more than the capacity of 30.
  Units().AddUnit(Heron, 25, false);
  EXPECT_EQ(CanSendCrewHome(cart), Full(InventoryType::Unit, 4));
}

TEST_F(ActionsTest, ChecksAreExactAtTheirLimits) {
  constexpr std::int32_t ParkingLot = 1900, CellarChest = 30301;
  self().SetLevel(3);
  self().SetGold(599);
  EXPECT_EQ(CanGetBuilding(ParkingLot), Lacks(Currency::Gold, 1)) << "the second lot costs more than the first";

  const Building& mill = own(BuildingType::Factory);
  // Adds a single job of two spoons directly. With 59 skewers in the store, both together would
  // need 61 places.
  ItemMakeRequest pair;
  pair.BuildingUID = static_cast<std::uint16_t>(mill.UniqueId);
  pair.PiggyLevel = 1;
  pair.ItemId = Spoon;
  pair.Amount = 2;
  pair.StartTime = Start;
  items().AddItemMake(pair);
  self().SetGem(10);
  give(Skewer, 59);  // the capacity is 60
  EXPECT_EQ(CanFinishMaking(mill), Full(InventoryType::Product, 1));

  Carts().AddCart(1, 101);  // its capacity is ten, and at least half of it must be used
  Cart& cart = *Carts().GetCart(1);
  cart.AddLoadedPiggys(Woodcutter, 4);
  // The verdict names the number required, five, and not the one piggy that is missing.
  EXPECT_EQ(CanStartTrip(cart, MossyHollow), (Verdict{Crew, 0, 5}));
  cart.AddLoadedPiggys(Woodcutter, 1);
  EXPECT_TRUE(CanStartTrip(cart, MossyHollow));
  cart.AddLoaded(LoadedType::Unit, Goose, 1);
  EXPECT_EQ(PlanTrip(cart, MossyHollow).BirdsSpent, 1) << "although the map has two monster groups";
  // Checks in each map that one gatherer of each suitable trade meets the minimum for auto play.
  // The cart is made anew for each, so nobody from the previous round counts.
  for (const auto& map : MapRows().GetMapList()) {
    for (const std::int32_t gatherer : GetGatherersForMap(map->GetId())) {
      Carts().AddCart(2, 201);
      Carts().GetCart(2)->AddLoadedPiggys(gatherer, 1);
      EXPECT_TRUE(CheckAutoPlay(*Carts().GetCart(2), map->GetId()).MinPiggy) << map->GetId() << ' ' << gatherer;
      Carts().DeleteCart(2);
    }
  }
  const auto secondLot = Buildings().CreateBuilding(ParkingLot, 1, Building::State::Setup, {}, 0, 0);
  Buildings().AddBuildingData(secondLot);
  EXPECT_EQ(CheckAutoPlay(cart, MossyHollow).GateCount, 0) << "one lot is kept for driving, and one is being built";
  secondLot->Status = Building::State::Normal;
  EXPECT_EQ(CheckAutoPlay(cart, MossyHollow).GateCount, 1);

  // The store for materials is full, so the timber has to stay in the cart while the spoon goes to
  // the products. Unloading succeeds as soon as something can be moved.
  give(Timber, items().GetMaterialItemInventorySize());
  cart.AddLoadedItems(Timber, 1);
  cart.AddLoadedItems(Spoon, 1);
  cart.AddLoadedItems(CellarChest, 1);
  EXPECT_TRUE(Unload(cart)) << "the cellar has room";
  EXPECT_EQ(cart.GetLoadedItems(), (Cart::Counts{{Timber, 1}, {CellarChest, 1}}));
  EXPECT_EQ(CanUnload(cart.Id, LoadedType::Item, CellarChest).Why, Unknown) << "chests are opened, not stored";

  constexpr std::int8_t MaxStandSlots = 12;
  self().SetMaxSlotCount(MaxStandSlots);
  EXPECT_EQ(CanAddStandSlot().Why, AtLimit);
  EXPECT_EQ(CanOffer({.ItemId = SeedCake}).Why, Unknown) << "only materials and products are sold there";
  EXPECT_FALSE(IsValidPost(" \n"));
}

// The piggies of each trade travel alone, and so do the birds.
TEST_F(ActionsTest, ABetterCartEarnsMoreAnHourOnTrips) {
  // Stands for a trip with birds only, which has no trade of its own.
  constexpr std::int32_t Nobody = 0;
  for (const auto& map : MapRows().GetMapList()) {
    std::vector<std::int32_t> trades = GetGatherersForMap(map->GetId());
    if (map->BattleCount > 0) trades.push_back(Nobody);
    for (const std::int32_t trade : trades) {
      for (const std::int32_t first : {101, 201, 301}) {
        double best = 0;
        // The carts of a series have consecutive ids, and the loop ends at the first id without a
        // row.
        for (std::int32_t id = first; const auto cart = CartRows().GetCart(id); ++id) {
          const std::int64_t seats = trade == Nobody ? cart->Inventory_Bird : cart->Inventory_Piggy;
          // This series has no places for such a crew, so there is nothing to compare.
          if (seats == 0) break;
          // This function takes table rows and counts, so no cart has to be added to the state.
          // The name is qualified because Actions has a PlanTrip too.
          const TripPlan trip = talvora::PlanTrip(*map, *cart, trade == Nobody ? seats : 0,
                                                  [&](std::int32_t piggy) { return piggy == trade ? seats : 0; });
          // Counted per second, which is enough, since the values are only compared with each
          // other.
          const double anHour = static_cast<double>(trip.Items.at(0).second) / static_cast<double>(trip.Seconds);
          EXPECT_GT(anHour, best) << "map " << map->GetId() << ", piggy " << trade << ", cart " << id;
          best = anHour;
        }
      }
    }
  }
}

TEST_F(ActionsTest, RefusalsNameTheFirstObstacle) {
  constexpr std::int32_t Birdhouse = 20003, HollowMeadow = 2001, HollowCreek = 2002, HollowHeights = 2003;
  Building& market = own(BuildingType::Market);
  // Each step below clears the obstacle that was just reported, so the next one comes to light.
  // The steps build on the same state and can't be reordered freely.
  market.Status = Building::State::Disable;
  EXPECT_EQ(CanEnable(market), (Verdict{PlayerLevel, 0, 5}));
  EXPECT_EQ(CanMake(own(BuildingType::Factory), Birdhouse), (Verdict{PlayerLevel, 0, 3}));
  self().SetLevel(20);
  self().SetGold(100'000);
  self().SetGem(1000);
  Building& mill = own(BuildingType::Factory);
  give(Timber, 6);
  EXPECT_EQ(CanMake(mill, Birdhouse), (Verdict{BuildingLevel, 0, 2}));
  EXPECT_EQ(CanMoveToInventory(mill).Why, Unknown) << "only decorations can be stored";
  // The mill starts with three slots and can have six.
  for (int slot = 4; slot <= 6; ++slot) EXPECT_TRUE(AddSlot(mill));
  EXPECT_EQ(CanAddSlot(mill).Why, AtLimit);
  Building& camp = own(BuildingType::PiggyCamp);
  camp.SetLevel(4);
  // Gems can replace missing items but not missing piggies.
  EXPECT_EQ(CanUpgrade(camp, Missing::BuyForGems), (Verdict{Verdict::Reason::Piggy, Carpenter, 2}));

  for (int batch = 0; batch < 3; ++batch) EXPECT_TRUE(OrderBirds(Goose));
  EXPECT_EQ(CanOrderBirds(Goose).Why, SlotsTaken);
  // Three batches are ordered, but none of them has hatched yet.
  EXPECT_EQ(CanCollectBirds().Why, WrongState);

  Carts().AddCart(1, 101);
  Carts().SetCart(1);
  Cart& cart = *Carts().GetCart();
  EXPECT_EQ(CanClearCloud(HollowMeadow).Why, WrongState) << "the first cloud of a map is open from the beginning";
  // Opening the second cloud makes the third one reachable.
  Bushes().AddUnlockedBushData(HollowCreek);
  EXPECT_TRUE(CanClearCloud(HollowHeights));
  // 23 pieces and the two hidden items make 25, one more than fits.
  cart.AddLoadedItems(Timber, 23);
  EXPECT_EQ(CanClearCloud(HollowHeights).Why, CartRoom) << "the cloud hides two items, and the capacity is 24";
  cart.RemoveLoadedItems(Timber, 23);
  EXPECT_TRUE(CanSellCart(cart));
  // A locked cart can't be sold, although it could be a moment ago.
  EXPECT_TRUE(LockCart(cart, true));
  EXPECT_EQ(CanSellCart(cart).Why, WrongState);
  // Only the link to the parking lot is set here. That is enough for the cart to count as parked.
  cart.ParkingLotBuildingUID = own(BuildingType::Parkinglot).UniqueId;
  EXPECT_EQ(CanLockCart(cart).Why, Parked);
  cart.AddLoadedItems(Timber, 1);
  EXPECT_EQ(CanUpgrade(cart).Why, Cargo);

  cart.AddLoaded(LoadedType::Unit, Goose, 1);
  EXPECT_TRUE(CanSendBird(Goose));
  StartCoolTime(Goose);
  EXPECT_EQ(CanSendBird(Goose).Why, WrongState);
}

TEST_F(ActionsTest, CoolTimesAndClosedPlacesRefuseActions) {
  self().SetLevel(20);
  Carts().AddCart(1, 101);
  Carts().SetCart(1);
  Cart& cart = *Carts().GetCart();
  cart.AddLoaded(LoadedType::Unit, Goose, 40);
  EXPECT_TRUE(UseDriverSkill(Goose));
  EXPECT_EQ(CanUseDriverSkill(Goose).Why, WrongState);

  Dungeons().SetDungeons({});
  EXPECT_TRUE(CanEnterDungeon(cart, GriffinCellar));
  // Closes the dungeon until 60 seconds after the start. After 61 seconds it can be entered again.
  Dungeons().GetDungeon(GriffinCellar)->Clear(Start + 60);
  EXPECT_EQ(CanEnterDungeon(cart, GriffinCellar).Why, WrongState);
  pass(61);
  EXPECT_TRUE(CanEnterDungeon(cart, GriffinCellar));

  cart.ParkingLotBuildingUID = own(BuildingType::Parkinglot).UniqueId;
  EXPECT_EQ(CanPark(cart, cart.ParkingLotBuildingUID).Why, WrongState) << "the cart is parked there already";
}

TEST_F(ActionsTest, ANewbieQuestIsRewardedOnceCompleted) {
  constexpr std::int32_t FirstTimber = 1;  // requires ten pieces
  // The seven days of the newbie quests count from the creation of the player. The last check
  // passes them and asks again with values that were accepted before.
  self().CreateTime = Start;
  EXPECT_EQ(CanClaimNewbieQuest(FirstTimber, 9, false).Why, WrongState);
  EXPECT_TRUE(CanClaimNewbieQuest(FirstTimber, 10, false));
  // The last argument says that the reward was already claimed.
  EXPECT_EQ(CanClaimNewbieQuest(FirstTimber, 10, true).Why, WrongState);
  pass(7 * 24 * 3600);
  EXPECT_EQ(CanClaimNewbieQuest(FirstTimber, 10, false).Why, WrongState) << "the newbie quests are over";
}

TEST_F(ActionsTest, FinishingACartsUpgradeCostsOnlyTheRemainingTime) {
  // One gem covers 120 seconds, and each part of that counts in full: 360 seconds cost exactly 3
  // gems, one second more costs 4.
  EXPECT_EQ(CartRows().GetCart(104)->GetFinishPrice(360), 3);  // the full price is 45 gems for 5400 seconds
  EXPECT_EQ(CartRows().GetCart(104)->GetFinishPrice(361), 4);
}

}  // namespace
}  // namespace talvora
