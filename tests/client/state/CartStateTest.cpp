#include "client/protocol/messages/records/Carts.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {
namespace {

using Cart = GameData::Cart;
using CartType = CartTables::Cart::Type;

class CartStateTest : public StateTest {
 protected:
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
  Proto_CartLoaded loaded(Cart::LoadedType type, std::int16_t id, std::int16_t amount) {
    Proto_CartLoaded record;
    record.LoadedType = static_cast<std::int8_t>(type);
    record.Game_CartId = 1;
    record.Master_LoadedId = id;
    record.Amount = amount;
    return record;
  }
  std::int32_t collector() {
    return MasterData::Instance().GetPiggyIdListByPiggyType(PiggyTables::PiggyType::COLLECT).front();
  }
};

TEST_F(CartStateTest, TheCartLabCountsUpgrades) {
  const auto& lab = *data().GetOwnBuilding(GameData::BuildingType::CartLab);
  Proto_Cart over = record(3, Cart::CartStatus::Upgrade);
  over.UpgradeCompleteTime = Start - 1;
  data().SetCarts({record(1, Cart::CartStatus::Available), record(2, Cart::CartStatus::Upgrade), over});
  EXPECT_EQ(lab.ProcessCount(), 1);
  EXPECT_EQ(lab.ProcessCompleteCount(), 1);
  EXPECT_EQ(data().GetCart(3)->Status(), Cart::CartStatus::UpgradeComplete);

  data().GetCart(2)->SetStatus(Cart::CartStatus::UpgradeComplete);
  EXPECT_EQ(lab.ProcessCount(), 0);
  EXPECT_EQ(lab.ProcessCompleteCount(), 2);
  data().DeleteCart(2);
  EXPECT_EQ(lab.ProcessCompleteCount(), 1) << "a sold cart is gone";
}

TEST_F(CartStateTest, ChangedAndSoldCartsLeaveNothingBehind) {
  data().SetCarts({record(1, Cart::CartStatus::Available)});
  data().SetCart(1);
  EXPECT_EQ(data().GetMapInfoManager().GetCurrentCartId(), 1);
  data().SetCart(9);
  EXPECT_EQ(data().GetCart()->Id, 1);

  Proto_Cart changed = record(1, Cart::CartStatus::Available);
  changed.Master_CartId = 205;
  changed.Type = 2;
  data().AddCart(changed);
  EXPECT_TRUE(data().GetCartWithType(CartType::Standard).empty());
  EXPECT_EQ(data().GetCartMaxLevelWithType(CartType::Collect), 5);
  EXPECT_EQ(data().GetCartMaxLevelWithType(CartType::Battle), 1);

  EXPECT_TRUE(data().AddCart(7, 301));
  EXPECT_FALSE(data().AddCart(8, 999)) << "no such cart";
  EXPECT_EQ(data().GetCartFree().size(), 2u);
  data().DeleteCart(1);
  EXPECT_EQ(data().GetCart(), nullptr);
  EXPECT_EQ(data().GetCartArray().size(), 1u);
}

TEST_F(CartStateTest, ACartWithTheIdOfASoldOneIsNotInUse) {
  data().SetCarts({record(1, Cart::CartStatus::Available), record(2, Cart::CartStatus::Available)});
  data().SetCart(2);
  data().DeleteCart(1);
  ASSERT_TRUE(data().GetCart());
  data().DeleteCart(2);
  data().AddCart(2, 301);
  EXPECT_EQ(data().GetCart(), nullptr);
  EXPECT_EQ(data().GetMapInfoManager().GetCurrentCartId(), 0);
}

TEST_F(CartStateTest, ListsFindTheCrewByItsPlace) {
  Cart& cart = data().AddCart(record(1, Cart::CartStatus::Available));
  EXPECT_EQ(cart.GetLoadedUnitIdAtIndex(0), 0);
  for (const std::int32_t id : {205, 101, 102}) cart.SetLoadedUnitCount(id, 1, true);
  EXPECT_EQ(cart.AddLoadedUnitsAsync(150, 1, true), 1);
  EXPECT_EQ(cart.TotalPendingUnitCount(), 1);
  for (const auto& [index, id] : {std::pair(0, 101), {1, 102}, {2, 205}, {5, 205}, {-1, 205}})
    EXPECT_EQ(cart.GetLoadedUnitIdAtIndex(index), id) << index;
  EXPECT_EQ(cart.GetLoadedUnitIndex(150), 2) << "where it will land";
  EXPECT_EQ(cart.GetLoadedUnitIndex(205), 2);

  data().AllCartPendingsToCartInventory();
  EXPECT_EQ(cart.GetLoadedUnitIdAtIndex(2), 150);
  EXPECT_EQ(cart.GetLoadedUnitIndex(205), 3);
}

TEST_F(CartStateTest, UnloadingLeavesInTheCartWhatTheVillageHasNoRoomFor) {
  data().SetCarts({record(1, Cart::CartStatus::Available)});
  Cart& cart = *data().GetCart(1);
  data().SetLoaded(loaded(Cart::LoadedType::Unit, 1, 4));
  data().SetLoaded(loaded(Cart::LoadedType::Unit, 2, 100));
  EXPECT_EQ(cart.TotalUnitCount(), 4) << "more than the cart can hold counts as nothing";

  auto& units = data().GetUnitManager();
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
  data().SetCarts({record(1, Cart::CartStatus::Available)});
  data().SetCart(1);
  const Cart& cart = *data().GetCart();
  auto& player = data().PlayerData();
  const std::int32_t material =
      MasterData::Instance().GetMapObjectResource(2, MapResourceSort::Wood)->GetGatherItemId();
  const Rewards::Reward wood(RewardType::Item, material, 1000);
  {
    const Reservation reservation = player.Reserve(wood, false, true);
    EXPECT_EQ(reservation.Amount(), cart.GetTotalSpaceForItemAndBabyPiggy());
    EXPECT_EQ(cart.GetEmptySpaceForItemAndBabyPiggy(), 0);
    EXPECT_EQ(cart.TotalItemCount(), 0);
  }
  EXPECT_EQ(cart.GetLoadedItemCount(material), cart.GetTotalSpaceForItemAndBabyPiggy());

  data().DeleteCart(1);
  EXPECT_EQ(player.Reserve(wood, false, true).Amount(), 0) << "without a cart there is nowhere to put it";
}

}  // namespace
}  // namespace talvora
