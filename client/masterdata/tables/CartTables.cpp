#include "client/masterdata/tables/CartTables.hpp"

#include <algorithm>

#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/protocol/messages/masterdata/Carts.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

CartTables::Cart::Cart(const Master_Cart& row)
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

std::string CartTables::Cart::GetCartTypeString() const {
  return LocalText("MASTERDATA_CART_TYPE" + std::to_string(static_cast<std::int32_t>(Type(CartType))));
}

std::string CartTables::Cart::GetBuffString() const {
  const auto buff = SkillRows().GetBuff(BuffId);
  if (!buff) return {};
  return formatText(buff->DescriptionNormal(), buff->Value01, buff->Value02);
}

Record<ItemTables::Item> CartTables::Cart::GetUpgradeItem(std::int32_t index) const {
  const std::int32_t items[] = {UpgradeItem01, UpgradeItem02, UpgradeItem03, UpgradeItem04};
  return index >= 0 && index < 4 ? ItemRows().GetItem(items[index]) : nullptr;
}

std::uint32_t CartTables::Cart::GetUpgradeItemAmount(std::int32_t index) const {
  const std::uint32_t amounts[] = {UpgradeItem01Amount, UpgradeItem02Amount, UpgradeItem03Amount, UpgradeItem04Amount};
  return index >= 0 && index < 4 ? amounts[index] : 0;
}

std::int32_t CartTables::Cart::GetRemainCompletePrice(std::int64_t seconds) const {
  const std::int64_t whole = Complete_Price, duration = UpgradeTime;
  const std::int64_t price = seconds < duration ? (whole * seconds + duration - 1) / duration : whole;
  return static_cast<std::int32_t>(std::max<std::int64_t>(price, 1));
}

bool CartTables::Cart::IsLocked() const {
  const MasterDataPlayer& player = CurrentPlayer();
  switch (CartTypeUnlock_Type) {
    case 0:
    case 1:
      return std::int64_t{player.Level()} < UnlockLevel;
    case 2: {
      const auto level = player.GetBuildingLevel(BuildingType::StarBottle);
      return !level || *level < CartTypeUnlock_Value;
    }
    default:
      return true;
  }
}

bool CartTables::Cart::CheckPrice() const {
  return Price_Type >= 1 && CurrentPlayer().CheckGoods(GetPriceType(), Price_Buy);
}

void CartTables::SetCartData(const Master_Carts& table) {
  maxCartLevel_ = 0;
  carts_.Clear();
  cartsByTypeAndLevel_.Clear();
  for (const Master_Cart& row : table.Data) {
    const auto cart = AddRow<Rows::First>(carts_, row.CartId, row);
    if (!cart) continue;
    maxCartLevel_ = std::max<std::int32_t>(maxCartLevel_, cart->CartLevel);

    const Cart::Type type = cart->CartType;
    if (type > Cart::Type::None && type < Cart::Type::Max) {
      cartsByTypeAndLevel_.Add({type, cart->CartLevel}, cart);
      continue;
    }
    // Rows without a type climb the three ladders in turn.
    const std::int32_t turn = cart->Id % 3;
    if (turn == 1) ++maxCartLevel_;
    const Cart::Type ladder = turn == 1 ? Cart::Type::Standard : turn == 2 ? Cart::Type::Collect : Cart::Type::Battle;
    cartsByTypeAndLevel_.Add({ladder, maxCartLevel_}, cart);
  }
}

Record<CartTables::Cart> CartTables::GetFirstCart() const { return carts_.Empty() ? nullptr : carts_.begin()->second; }

Record<CartTables::Cart> CartTables::GetLastCart() const {
  return carts_.Empty() ? nullptr : std::prev(carts_.end())->second;
}

RecordList<CartTables::Cart> CartTables::GetCartArray() const {
  return AllWhere(carts_, [](const Cart&) { return true; });
}

Record<CartTables::Cart> CartTables::GetBuyableCartWithType(Cart::Type type) const {
  return FirstWhere(carts_, [&](const Cart& cart) { return cart.CartType == type && cart.Price_Type != 0; });
}

RecordList<CartTables::Cart> CartTables::GetCartByPlayerLevel(std::int32_t level) const {
  return AllWhere(carts_, [&](const Cart& cart) { return cart.UnlockLevel == level; });
}

}  // namespace talvora
