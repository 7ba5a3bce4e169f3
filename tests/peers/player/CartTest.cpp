/*
 * Covers a cart's life on the server: loading a crew, sending it on a trip, upgrading, buying and
 * selling. Tests send requests as the client and then ask for birds, gold or gems again, so they
 * see what the server really stored. Where a situation would take long to reach, they write it
 * into the player record first. Limits are tried just below and at the boundary, and refused
 * requests must leave everything as it was.
 */
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/village/UnitState.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {
namespace {

using namespace sample;
using LoadedType = CartCargo::LoadedType;

constexpr std::int32_t WobblyBarrow = 101;

class CartTest : public PlayerServerTest {
 protected:
  void SetUp() override {
    PlayerServerTest::SetUp();
    // A copy from before the test, which later requests don't update. Tests use only its id and
    // ask again for anything that changes.
    cart = client.Ask(GetAllCartListRequest()).Carts.at(0);
  }

  void SetRiches(std::int32_t level, std::int32_t gold) {
    Change([&](PlayerRecord& record) {
      record.User.Level = level;
      record.User.Gold = gold;
    });
  }
  // Describes the whole crew, not an addition to it: birds already aboard but not listed go home.
  // An empty list therefore unloads the cart.
  LoadPassengerRequest Crew(std::initializer_list<std::pair<std::int32_t, std::int16_t>> birds) const {
    LoadPassengerRequest request;
    request.Cart_GId = cart.CartId;
    for (const auto& [id, count] : birds) {
      Proto_CartLoaded& entry = request.Passengers.emplace_back();
      entry.LoadedType = static_cast<std::int8_t>(LoadedType::Unit);
      entry.Game_CartId = cart.CartId;
      entry.Master_LoadedId = static_cast<std::int16_t>(id);
      entry.Amount = count;
    }
    return request;
  }
  // Birds aboard a cart aren't included, so loading a crew lowers this number by its size.
  std::int64_t BirdsAtHome() {
    std::int64_t count = 0;
    for (const Proto_Unit& unit : client.Ask(UnitDataRequest()).UnitList) count += unit.Amount;
    return count;
  }
  StartAutoPlayRequest Trip() const {
    StartAutoPlayRequest request;
    request.Cart_GId = cart.CartId;
    request.mapIndex = MossyHollow;
    request.StartTime = std::numeric_limits<std::int64_t>::max();  // a future time counts as now
    return request;
  }

  Proto_Cart cart;
};

TEST_F(CartTest, ACrewIsLimitedByThePlayersBirdsAndTheCartsSeats) {
  const std::int64_t all = BirdsAtHome();
  EXPECT_NE(client.Ask(Crew({{Goose, -3}})).ResultCode, 0) << "a negative number would create birds";
  EXPECT_NE(client.Ask(Crew({{Goose, 5}})).ResultCode, 0) << "the player has four";
  EXPECT_NE(client.Ask(Crew({{Goose, 4}, {Robin, 6}})).ResultCode, 0) << "there are six places for birds";
  // None of the three refusals moved a bird, not even the last one, whose four geese alone would
  // have fitted.
  EXPECT_EQ(BirdsAtHome(), all);
  EXPECT_EQ(client.Ask(Crew({{Goose, 2}, {Robin, 4}})).ResultCode, 0);
  EXPECT_EQ(BirdsAtHome(), all - 6);
  EXPECT_EQ(client.Ask(Crew({{Goose, 1}})).ResultCode, 0) << "the other birds go home";
  // The six birds of the previous crew came home before one goose left, so only one is missing
  // rather than seven.
  EXPECT_EQ(BirdsAtHome(), all - 1);
}

TEST_F(CartTest, ACartIsAvailableAgainAfterItsTrip) {
  ASSERT_EQ(client.Ask(Crew({{Goose, 2}, {Robin, 4}})).ResultCode, 0);
  const std::int64_t before = peers.Game().Now();
  const StartAutoPlayResponse trip = client.Ask(Trip());
  ASSERT_EQ(trip.ResultCode, 0);
  std::int64_t birdsLeft = 0;
  for (const Proto_CartLoaded& each : trip.Units) birdsLeft += each.Amount;
  // Each group costs one bird, and four of the six remain.
  EXPECT_EQ(birdsLeft, 4) << "there are two groups to fight";
  // Completion minus duration gives the start the server used. It lies between the two clock
  // readings, although the request stated the largest possible time.
  EXPECT_GE(trip.AutoPlayCompleteTime - trip.AutoPlayTime, before);
  EXPECT_LE(trip.AutoPlayCompleteTime - trip.AutoPlayTime, peers.Game().Now());
  EXPECT_NE(client.Ask(Crew({})).ResultCode, 0) << "the cart is on a trip";
  EXPECT_NE(client.Ask(Trip()).ResultCode, 0);

  // Skips exactly the duration of the trip. The next request then finds the cart free, and its
  // completion time is back at zero.
  peers.Game().SkipTime(std::chrono::seconds(trip.AutoPlayTime));
  EXPECT_EQ(client.Ask(Crew({})).ResultCode, 0);
  EXPECT_EQ(client.Ask(GetAllCartListRequest()).Carts.at(0).AutoPlayCompleteTime, 0);
}

TEST_F(CartTest, ATripBringsSpoilsAndAYieldForEachPiggy) {
  constexpr std::int32_t Fisher = 12, Trout = 10'002, BrassBolt = 11'000;
  LoadPassengerRequest crew = Crew({{Robin, 3}});
  for (const std::int32_t piggy : {sample::Woodcutter, Fisher}) {
    // Copying the robins' entry keeps the cart id; the type, the id and the amount are replaced
    // below.
    Proto_CartLoaded& entry = crew.Passengers.emplace_back(crew.Passengers.front());
    entry.LoadedType = static_cast<std::int8_t>(LoadedType::Piggy);
    entry.Master_LoadedId = static_cast<std::int16_t>(piggy);
    entry.Amount = 1;
  }
  ASSERT_EQ(client.Ask(crew).ResultCode, 0);
  std::map<std::int32_t, std::int32_t> harvest;
  // Harvests are keyed by item so that their order in the response doesn't matter.
  for (const Proto_CartLoaded& each : client.Ask(Trip()).Harvests) harvest[each.Master_LoadedId] = each.Amount;
  // Two bolts of spoils leave 22 of the 24 places, which the woodcutter's timber and the fisher's
  // trout share at 11 each.
  EXPECT_EQ(harvest, (std::map<std::int32_t, std::int32_t>{{BrassBolt, 2}, {Timber, 11}, {Trout, 11}}))
      << "a barrow has room for 24 items";
}

TEST_F(CartTest, AnUpgradeNeedsRoomForTheCrewAtHome) {
  // The crew has to be aboard before the room at home is measured, since its six birds must fit
  // there. One of the four geese stays behind, so the goose entry that is filled up below exists.
  ASSERT_EQ(client.Ask(Crew({{Robin, 3}, {Goose, 3}})).ResultCode, 0);
  SetRiches(30, 100'000);
  UpgradeCartRequest upgrade;
  upgrade.Cart_GId = cart.CartId;
  upgrade.Gem = 1000;
  Change([](PlayerRecord& record) { record.User.Gem = 1000; });
  EnterGame();
  const auto room = static_cast<std::int32_t>(Units().GetUnitInventoryEmptySpace());
  const auto fill = [&](std::int32_t birds) {
    Change([&](PlayerRecord& record) {
      std::ranges::find(record.Units.UnitList, Goose, &Proto_Unit::UnitId)->Amount += birds;
    });
  };
  // Leaves five places for a crew of six, so the upgrade is refused. Taking one bird away makes it
  // six, which is just enough.
  fill(room - 5);
  EXPECT_EQ(client.Ask(upgrade).ResultCode, static_cast<int>(NetworkResultCode::INVENTORY_FULL));
  fill(-1);
  EXPECT_EQ(client.Ask(upgrade).ResultCode, 0);
}

TEST_F(CartTest, FinishingAnUpgradeCostsAtLeastTheCurrentPrice) {
  SetRiches(30, 100'000);
  // Half of the ten minutes is left, which costs 2.5 gems, rounded up to 3. Offers of -5 and 2 are
  // raised to that price, and 900 is lowered to 5, the price of the full time.
  for (const auto& [stated, paid] : {std::pair(-5, 3), std::pair(2, 3), std::pair(3, 3), std::pair(900, 5)}) {
    const std::int64_t now = peers.Game().Now();
    // Every round starts again from the same unfinished upgrade and 100 gems, because the previous
    // one has raised the cart and spent some.
    Change([&](PlayerRecord& record) {
      Proto_Cart& own = record.Garage.Carts.at(0);
      own.Master_CartId = WobblyBarrow + 1;  // here, ten minutes cost five gems
      own.Status = 2;
      own.UpgradeCompleteTime = now + 300;
      record.User.Gem = 100;
    });
    UpgradeCartImmediatlyRequest request;
    request.Cart_GId = cart.CartId;
    request.UsedGem = stated;
    request.CompleteTime = now;
    EXPECT_EQ(client.Ask(request).cart.Master_CartId, WobblyBarrow + 2);
    EXPECT_EQ(client.Ask(UserDataRequest()).Gem, 100 - paid) << stated;
  }
}

TEST_F(CartTest, BuyingAndSellingCartsHasRequirements) {
  BuyCartRequest buy;
  buy.MasterCartId = sample::BerryPicker;
  SetRiches(1, 10'000);
  EXPECT_NE(client.Ask(buy).ResultCode, 0) << "the player's level is too low";
  // One gold short of the price of 900, at a level that is high enough.
  SetRiches(3, 899);
  EXPECT_EQ(client.Ask(buy).ResultCode, static_cast<int>(NetworkResultCode::NOT_ENOUGH_MONEY));
  SetRiches(3, 10'000);
  const BuyCartResponse bought = client.Ask(buy);
  ASSERT_EQ(bought.ResultCode, 0);

  SellCartRequest sell;
  sell.Cart_Gid = cart.CartId;
  EXPECT_NE(client.Ask(sell).ResultCode, 0) << "the cart is parked";
  sell.Cart_Gid = bought.cart.CartId;
  // Loads the cart through the record, so the refusal can only be about its cargo and not about
  // how it got there.
  Change([&](PlayerRecord& record) {
    Proto_CartLoaded& timber = record.Garage.Loadeds.emplace_back();
    timber.LoadedType = static_cast<std::int8_t>(LoadedType::Item);
    timber.Game_CartId = bought.cart.CartId;
    timber.Master_LoadedId = 10'000;
    timber.Amount = 30;
  });
  EXPECT_NE(client.Ask(sell).ResultCode, 0) << "the cart isn't empty";
  // The timber was the last entry added, so removing the last one empties the bought cart again.
  Change([](PlayerRecord& record) { record.Garage.Loadeds.pop_back(); });
  const SellCartResponse sold = client.Ask(sell);
  EXPECT_EQ(sold.ResultCode, 0);
  // The balance accounts for one purchase and one sale, so none of the refused attempts has cost
  // or earned anything.
  EXPECT_EQ(client.Ask(UserDataRequest()).Gold, 10'000 - 900 + sold.SellPrice);
  EXPECT_NE(client.Ask(sell).ResultCode, 0) << "the cart is already sold";
}

}  // namespace
}  // namespace talvora
