/*
 * Fills the cart manager from protocol records or table rows and reads the effect back wherever
 * carts matter: the cart itself, the map state's current cart, the cart lab's counters, the bird
 * inventory and the player's rewards. The state is shared between managers, so a change to a cart
 * has to show up in the others without a further call. Crew and rewards can be pending first: they
 * take up room at once and become cargo in a second step.
 */
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/UncalledCartFunctions.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/UnitState.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {
namespace {

using Cart = CartState::Cart;

class CartStateTest : public StateTest {
 protected:
  // The upgrade ends 30 seconds after Start whatever the status is, so a cart with the status
  // Upgrade is still being upgraded as long as the clock stands at Start.
  static Proto_Cart record(std::int16_t id, Cart::CartStatus status) {
    Proto_Cart cart;
    cart.CartId = id;
    cart.Master_CartId = 101;
    cart.Type = 1;
    cart.Status = static_cast<std::int8_t>(status);
    cart.UpgradeCompleteTime = Start + 30;
    cart.BuildingUID = -1;
    cart.MapIndex = -1;
    return cart;
  }
  // The cargo belongs to cart 1, so that cart has to exist before the record is passed to
  // SetLoaded.
  Proto_CartLoaded loaded(Cart::LoadedType type, std::int16_t id, std::int16_t amount) {
    Proto_CartLoaded record;
    record.LoadedType = static_cast<std::int8_t>(type);
    record.Game_CartId = 1;
    record.Master_LoadedId = id;
    record.Amount = amount;
    return record;
  }
  std::int32_t collector() { return PiggyRows().GetPiggyIdListByPiggyType(PiggyType::COLLECT).front(); }
};

TEST_F(CartStateTest, TheCartLabCountsUpgrades) {
  const auto& lab = *Buildings().GetOwnBuilding(BuildingType::CartLab);
  // Cart 3 still has the status Upgrade in its record, but its time ran out a second before Start.
  // It must count as complete, which leaves cart 2 as the only upgrade in progress.
  Proto_Cart over = record(3, Cart::CartStatus::Upgrade);
  over.UpgradeCompleteTime = Start - 1;
  Carts().SetCarts({record(1, Cart::CartStatus::Available), record(2, Cart::CartStatus::Upgrade), over});
  EXPECT_EQ(lab.ProcessCount(), 1);
  EXPECT_EQ(lab.ProcessCompleteCount(), 1);
  EXPECT_EQ(Carts().GetCart(3)->Status(), Cart::CartStatus::UpgradeComplete);

  Carts().GetCart(2)->SetStatus(Cart::CartStatus::UpgradeComplete);
  EXPECT_EQ(lab.ProcessCount(), 0);
  EXPECT_EQ(lab.ProcessCompleteCount(), 2);
  Carts().DeleteCart(2);
  EXPECT_EQ(lab.ProcessCompleteCount(), 1) << "a sold cart is gone";
}

TEST_F(CartStateTest, ChangedAndSoldCartsLeaveNothingBehind) {
  Carts().SetCarts({record(1, Cart::CartStatus::Available)});
  Carts().SetCart(1);
  EXPECT_EQ(Maps().GetCurrentCartId(), 1);
  // Selecting an unknown id keeps the current selection, so cart 1 stays in use.
  Carts().SetCart(9);
  EXPECT_EQ(Carts().GetCart()->Id, 1);

  // The same id arrives with another row and type. The old entry has to disappear from the list of
  // its former type, or the cart would be found under both. A type without carts reports level 1,
  // not 0.
  Proto_Cart changed = record(1, Cart::CartStatus::Available);
  changed.Master_CartId = 205;
  changed.Type = 2;
  Carts().AddCart(changed);
  EXPECT_TRUE(Carts().GetCartWithType(CartType::Standard).empty());
  EXPECT_EQ(Carts().GetCartMaxLevelWithType(CartType::Collect), 5);
  EXPECT_EQ(Carts().GetCartMaxLevelWithType(CartType::Battle), 1);

  EXPECT_TRUE(Carts().AddCart(7, 301));
  EXPECT_FALSE(Carts().AddCart(8, 999)) << "no such cart";
  EXPECT_EQ(Carts().GetCartFree().size(), 2u);
  Carts().DeleteCart(1);
  EXPECT_EQ(Carts().GetCart(), nullptr);
  EXPECT_EQ(Carts().GetCartArray().size(), 1u);
}

TEST_F(CartStateTest, ACartWithTheIdOfASoldOneIsNotInUse) {
  Carts().SetCarts({record(1, Cart::CartStatus::Available), record(2, Cart::CartStatus::Available)});
  Carts().SetCart(2);
  // Deleting another cart must not disturb the selection. Deleting the selected one clears it, and
  // a new cart that happens to get the id 2 doesn't inherit it.
  Carts().DeleteCart(1);
  ASSERT_TRUE(Carts().GetCart());
  Carts().DeleteCart(2);
  Carts().AddCart(2, 301);
  EXPECT_EQ(Carts().GetCart(), nullptr);
  EXPECT_EQ(Maps().GetCurrentCartId(), 0);
}

TEST_F(CartStateTest, TheCrewIsFoundByIndex) {
  Cart& cart = Carts().AddCart(record(1, Cart::CartStatus::Available));
  EXPECT_EQ(GetLoadedUnitIdAtIndex(cart, 0), 0);
  // The crew is indexed by ascending id, not by the order of loading: 101, 102, 205. An index
  // outside the crew, such as 5 or -1, gives the last bird, and an empty cart gives 0.
  for (const std::int32_t id : {205, 101, 102}) cart.SetLoadedUnitCount(id, 1, true);
  EXPECT_EQ(AddLoadedUnitsAsync(cart, 150, 1, true), 1);
  EXPECT_EQ(cart.TotalPendingUnitCount(), 1);
  // The first pair is spelled out because the compiler can't deduce the list's element type from
  // braces alone.
  for (const auto& [index, id] : {std::pair(0, 101), {1, 102}, {2, 205}, {5, 205}, {-1, 205}})
    EXPECT_EQ(GetLoadedUnitIdAtIndex(cart, index), id) << index;
  EXPECT_EQ(GetLoadedUnitIndex(cart, 150), 2) << "the position that the pending bird will have";
  EXPECT_EQ(GetLoadedUnitIndex(cart, 205), 2);

  // Once bird 150 has landed between 102 and 205, the index of 205 moves from 2 to 3.
  Carts().AllCartPendingsToCartInventory();
  EXPECT_EQ(GetLoadedUnitIdAtIndex(cart, 2), 150);
  EXPECT_EQ(GetLoadedUnitIndex(cart, 205), 3);
}

TEST_F(CartStateTest, UnloadingKeepsCrewWithoutRoomInTheCart) {
  Carts().SetCarts({record(1, Cart::CartStatus::Available)});
  Cart& cart = *Carts().GetCart(1);
  Carts().SetLoaded(loaded(Cart::LoadedType::Unit, 1, 4));
  Carts().SetLoaded(loaded(Cart::LoadedType::Unit, 2, 100));
  EXPECT_EQ(cart.TotalUnitCount(), 4) << "an amount above the cart's capacity is ignored";

  auto& units = Units();
  // Leaves a single free place in the bird inventory. Unloading then moves one of the four birds
  // and keeps three in the cart, instead of dropping them or refusing altogether.
  units.AddUnit(2, units.GetUnitInventorySize() - 1, false);
  EXPECT_FALSE(cart.CheckLoadedUnitsAndPiggysClearable(false));
  cart.UnloadUnitsAndPiggys();
  EXPECT_EQ(units.GetUnitCount(1), 1);
  EXPECT_EQ(cart.GetLoadedUnitCount(1), 3);

  units.RemoveUnit(2, 10);
  EXPECT_TRUE(cart.CheckLoadedUnitsAndPiggysClearable(false));
  cart.UnloadUnitsAndPiggys();
  EXPECT_EQ(cart.TotalUnitCount(), 0);
}

TEST_F(CartStateTest, AwayFromTheVillageRewardsGoIntoTheCart) {
  Carts().SetCarts({record(1, Cart::CartStatus::Available)});
  Carts().SetCart(1);
  const Cart& cart = *Carts().GetCart();
  auto& player = Self();
  const std::int32_t material = MapRows().GetMapObjectResource(2, MapResourceSort::Wood)->GetGatherItemId();
  const Rewards::Reward wood(RewardType::Item, material, 1000);
  {
    // The reward of 1000 is cut to the cart's total space. While the reservation lives, the space
    // is taken but the items don't count; they arrive when it is destroyed at the end of this
    // block.
    const Reservation reservation = player.Reserve(wood, false, true);
    EXPECT_EQ(reservation.Amount(), cart.GetTotalSpaceForItemAndBabyPiggy());
    EXPECT_EQ(cart.GetEmptySpaceForItemAndBabyPiggy(), 0);
    EXPECT_EQ(cart.TotalItemCount(), 0);
  }
  EXPECT_EQ(cart.GetLoadedItemCount(material), cart.GetTotalSpaceForItemAndBabyPiggy());

  Carts().DeleteCart(1);
  EXPECT_EQ(player.Reserve(wood, false, true).Amount(), 0) << "without a cart, there is nowhere to put it";
}

}  // namespace
}  // namespace talvora
