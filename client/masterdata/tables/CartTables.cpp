/*
 * Turns the cart master data into rows that can be found by id or by type and level, and answers
 * questions about a single cart, such as whether it is locked or whether the player can pay for
 * it. SetCartData has to run before the lookups can find a cart: it rebuilds both maps and the
 * highest level in one pass. The cart methods read the player and other tables at the time of the
 * call, so their answers can change while the cart data stays the same.
 */
#include "client/masterdata/tables/CartTables.hpp"

#include <algorithm>

#include "client/foundation/helpers/FinishPrice.hpp"
#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/protocol/messages/masterdata/Carts.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

// UpgradeExp and RewardExp both come from the table's RewardExp, and Upgrade is set for a value
// above 0.
CartRow::CartRow(const Master_Cart& row)
    : Id(row.CartId),
      CartType(row.CartType),
      CartTypeUnlock_Type(row.CartTypeUnlock_Type),
      CartTypeUnlock_Value(row.CartTypeUnlock_Value),
      CartLevel(row.CartLevel),
      Inventory_Worker(row.Inventory_Worker),
      Inventory_Bird(row.Inventory_Bird),
      Inventory_Piggy(row.Inventory_Piggy),
      Inventory_Gain(row.Inventory_Gain),
      BuffId(row.BuffId),
      UnlockLevel(row.UnlockLevel),
      UpgradeItem01(row.UpgradeItem01),
      UpgradeItem01Amount(row.UpgradeItem01_Count),
      UpgradeItem02(row.UpgradeItem02),
      UpgradeItem02Amount(row.UpgradeItem02_Count),
      UpgradeItem03(row.UpgradeItem03),
      UpgradeItem03Amount(row.UpgradeItem03_Count),
      UpgradeItem04(row.UpgradeItem04),
      UpgradeItem04Amount(row.UpgradeItem04_Count),
      UpgradeGold(row.UpgradeGold),
      UpgradeTime(row.UpgradeTime),
      UpgradeExp(row.RewardExp),
      Complete_Price(row.Complete_Price),
      Price_Type(row.PriceType),
      Price_Buy(row.Price_Buy),
      Price_Sell(row.Price_Sell),
      RewardExp(row.RewardExp),
      Auto_CartValue(row.Auto_CartValue),
      CartModelFileName(row.CartModelFileName),
      CartFileName(row.CartFileName),
      CartDescription(row.CartText),
      Speed(row.CartSpeed),
      Acceleration(row.CartAccel),
      AngularSpeed(row.CartCornering),
      Sight(row.CartSight),
      SizeInMyVillage(row.CartSizeMyvil),
      SizeInFieldMap(row.CartSizeGameMap),
      DriverScale(row.DriverSize),
      CartSizeInfo(row.CartSizeInfo),
      DriverSizeInfo(row.DriverSizeInfo),
      Upgrade(row.Upgrade > 0),
      Auto_Inventory_WorkerMin(row.Auto_Inventory_WorkerMin),
      name_(row.CartName) {}

std::string CartRow::GetCartTypeString() const {
  // The casts give the plain number that ends the text key: a type with the value 2 looks up
  // MASTERDATA_CART_TYPE2.
  return LocalisedText("MASTERDATA_CART_TYPE" + std::to_string(static_cast<std::int32_t>(talvora::CartType(CartType))));
}

std::string CartRow::GetBuffString() const {
  const auto buff = SkillRows().GetBuff(BuffId);
  if (!buff) return {};
  return formatText(buff->DescriptionNormal(), buff->Value01, buff->Value02);
}

RowPtr<ItemRow> CartRow::GetUpgradeItem(std::int32_t index) const {
  // Index 0 stands for UpgradeItem01 and 3 for UpgradeItem04. GetUpgradeItemAmount uses the same
  // order, so one index gives a material and its amount.
  const std::int32_t items[] = {UpgradeItem01, UpgradeItem02, UpgradeItem03, UpgradeItem04};
  return index >= 0 && index < 4 ? ItemRows().GetItem(items[index]) : nullptr;
}

std::uint32_t CartRow::GetUpgradeItemAmount(std::int32_t index) const {
  const std::uint32_t amounts[] = {UpgradeItem01Amount, UpgradeItem02Amount, UpgradeItem03Amount, UpgradeItem04Amount};
  return index >= 0 && index < 4 ? amounts[index] : 0;
}

std::int32_t CartRow::GetFinishPrice(std::int64_t seconds) const {
  return FinishPrice(Complete_Price, seconds, UpgradeTime);
}

bool CartRow::IsLocked() const {
  const MasterDataPlayer& player = CurrentPlayer();
  switch (CartTypeUnlock_Type) {
    case 0:
    case 1:
      // The limit itself is enough: with an UnlockLevel of 10, level 9 is locked and level 10
      // isn't.
      return std::int64_t{player.Level()} < UnlockLevel;
    case 2: {
      const auto level = player.GetBuildingLevel(BuildingType::StarBottle);
      // Without a building level the cart stays locked, even if the required value is 0. The test
      // must come before `*level`.
      return !level || *level < CartTypeUnlock_Value;
    }
    default:
      return true;
  }
}

// The type test comes first, so CheckGoods isn't asked about a cart that has no price type.
bool CartRow::CheckPrice() const { return Price_Type >= 1 && CurrentPlayer().CheckGoods(GetPriceType(), Price_Buy); }

void CartTables::SetCartData(const Master_Carts& table) {
  // Must restart at 0, because rows without a type use this as a running level counter. From 1,
  // the cart with id 1 would land on level 2.
  maxCartLevel_ = 0;
  carts_.Clear();
  cartsByTypeAndLevel_.Clear();
  for (const Master_Cart& row : table.Data) {
    const auto cart = AddRow<Rows::First>(carts_, row.CartId, row);
    if (!cart) continue;
    maxCartLevel_ = std::max<std::int32_t>(maxCartLevel_, cart->CartLevel);

    const CartType type = cart->CartType;
    if (type > CartType::None && type < CartType::Max) {
      cartsByTypeAndLevel_.Add({type, cart->CartLevel}, cart);
      continue;
    }
    // If a row has no type, its id determines the type. Every third id starts the next level.
    const std::int32_t turn = cart->Id % 3;
    // If the rows have CartLevel 0, ids 1, 2 and 3 become level 1 of Standard, Collect and Battle,
    // and id 4 (4 % 3 = 1) opens level 2. This needs rows in ascending id order. The derived level
    // goes into the map key, while the cart's own CartLevel stays as it was.
    if (turn == 1) ++maxCartLevel_;
    const CartType ladder = turn == 1 ? CartType::Standard : turn == 2 ? CartType::Collect : CartType::Battle;
    cartsByTypeAndLevel_.Add({ladder, maxCartLevel_}, cart);
  }
}

RowPtr<CartRow> CartTables::GetFirstCart() const { return carts_.Empty() ? nullptr : carts_.begin()->second; }

// Stepping back from end() is only valid if the map has an entry, so the empty case is handled
// first.
RowPtr<CartRow> CartTables::GetLastCart() const { return carts_.Empty() ? nullptr : std::prev(carts_.end())->second; }

RowList<CartRow> CartTables::GetCartArray() const {
  return FindRows(carts_, [](const CartRow&) { return true; });
}

RowPtr<CartRow> CartTables::GetBuyableCartWithType(CartType type) const {
  return FindFirstRow(carts_, [&](const CartRow& cart) { return cart.CartType == type && cart.Price_Type != 0; });
}

RowList<CartRow> CartTables::GetCartByPlayerLevel(std::int32_t level) const {
  // Compares UnlockLevel alone, so a cart that unlocks through a building is also listed if its
  // UnlockLevel matches.
  return FindRows(carts_, [&](const CartRow& cart) { return cart.UnlockLevel == level; });
}

}  // namespace talvora
