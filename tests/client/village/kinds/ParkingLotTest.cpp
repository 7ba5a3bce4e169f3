/*
 * Follows a cart on its parking lot through trips, moves, upgrades and unloading. The lot's model
 * is animated while the cart's record changes at once, so the tests check both what is shown and
 * what is loaded, and whether taps count in between. The faults tried here are a move cut short
 * and a chest the server refuses.
 */
#include "client/actions/carts/Trips.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/map/CartState.hpp"
#include "client/ui/home/overlays/UIBuildTime.hpp"
#include "client/village/kinds/BuildingParkingLot.hpp"
#include "tests/client/village/kinds/KindsFixture.hpp"

namespace talvora {
namespace {

class ParkingLotTest : public KindsFixture {
 protected:
  static BuildingParkingLot& Lot() { return First<BuildingParkingLot>(Type::Parkinglot); }
  static CartState::Cart& Parked() { return *Carts().GetCartAtParkingLot(static_cast<std::int16_t>(Lot().UniqueId())); }
  static bool ShowsCart() { return Shows(Lot(), "Link_Driver"); }
};

TEST_F(ParkingLotTest, ACartHidesItsCargoDuringATrip) {
  constexpr std::int32_t MossyHollow = 2;
  EnterWith();
  EXPECT_EQ(Lot().ActionTarget()->Name, "Parkinglot");
  // The first lot has the plain name, and the second gets the suffix _1.
  EXPECT_EQ(Village::Map::Instance().GetVillageBuildings(Type::Parkinglot).at(1)->ActionTarget()->Name, "Parkinglot_1");
  const Reply<> trip = Actions::StartTrip(Parked(), MossyHollow);
  Until([&] { return !trip.running(); });
  ASSERT_TRUE(trip.value());

  Lot().UpdateCartModel();
  Lot().OnClick({});
  EXPECT_FALSE(IsShown("UIBuildTime")) << "a parking lot ignores taps while its cart is leaving";
  // The same tap that was ignored a moment ago opens the trip's time once the cart has driven out
  // of sight.
  Until([] { return !ShowsCart(); });
  Lot().OnClick({});
  Until("UIBuildTime/ButtonComplete");
  UIBuildTime::Open().Init("A map that lets nobody go", static_cast<int>(Timer::Now()) + 60, 60, 0, false, {});
  EXPECT_FALSE(IsShown("UIBuildTime/ButtonComplete"));

  // Twelve hours are longer than the trip, so it can be ended. The cargo added afterwards must not
  // appear while the cart is still driving in, only later.
  simulation.AdvanceClock(std::chrono::hours(12));
  ASSERT_TRUE(Actions::EndTripIfOver(Parked()));
  Parked().AddLoadedItems(10000, 1);
  Lot().UpdateCartModel();
  EXPECT_TRUE(ShowsCart());
  Wait(1);
  EXPECT_FALSE(World::current().findFirst<UIMapItem>());
  Until([] { return World::current().findFirst<UIMapItem>() != nullptr; });
}

TEST_F(ParkingLotTest, EachMoveCallbackIsCalledOnceAndAnInterruptedLotAcceptsTaps) {
  EnterWith("aboard Pedlar_Wagon item Timber 2");
  // Counts the callbacks of both moves, so it must read 1 after the first and 2 after the second.
  int heard = 0;
  Lot().ChangeCart([&] { ++heard; });
  EXPECT_EQ(ItemsOver(Lot()), 0);
  Until([&] { return heard == 1; });
  EXPECT_TRUE(ShowsCart());
  EXPECT_EQ(ItemsOver(Lot()), 1);

  Lot().MoveDown(false, [&] { ++heard; });
  EXPECT_EQ(ItemsOver(Lot()), 0);
  Wait(0.5);
  // Cuts the move short after half a second. Its callback still has to come, and the long wait
  // would expose a second call.
  IVillage::Required().ReturnHome();
  Wait(4);
  EXPECT_EQ(heard, 2);
  Lot().OnClick({});
  // The tap unloads the cart, which shows that the interrupted move left no block behind.
  EXPECT_EQ(Parked().TotalItemCount(), 0);
  Wait(3);
  Agree();
}

TEST_F(ParkingLotTest, ACartWithAFinishedUpgradeShowsAText) {
  EnterWith();
  Parked().SetStatus(CartState::Cart::CartStatus::UpgradeComplete);
  Lot().OnClick({});
  Until("Done!");
}

TEST_F(ParkingLotTest, ChestsOpenOneByOneAndARefusedChestStaysInTheCart) {
  constexpr std::int32_t CellarChest = 30301;
  EnterWith("aboard Pedlar_Wagon item Timber 2\naboard Pedlar_Wagon item Cellar_Chest 2");
  Lot().OnClick({});
  Until("UIMinimapWhistleRewardPopup");
  // Two timber and two chests make four items. One tap opens a single chest, so one chest and
  // three items remain.
  EXPECT_EQ(Parked().GetLoadedItemCount(CellarChest), 1);
  EXPECT_EQ(Parked().TotalItemCount(), 3);
  Agree();

  Wait(3);
  // Makes the server answer the next chest request with an error. The chest must then stay loaded,
  // and no reward may be shown.
  Servers().Game().Faults.Add({.What = Fault::Kind::Result, .Value = 8193, .Request = "OpenDungeonDropBoxRequest"});
  simulation.GetErrorChecker().AllowStop();
  Lot().OnClick({});
  Until("UINetworkError");
  EXPECT_FALSE(IsShown("UICommonPopup"));
  EXPECT_EQ(Parked().GetLoadedItemCount(CellarChest), 1);
}

}  // namespace
}  // namespace talvora
