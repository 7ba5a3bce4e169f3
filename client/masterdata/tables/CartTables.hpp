/*
 * Holds the master data of a cart with the questions that can be asked of it, and the container
 * that finds carts. SetCartData fills two maps with the same rows, one keyed by id and one by type
 * and level. The name is stored as a text key and translated on each call, while numbers are read
 * straight from the fields.
 */
#pragma once

#include <utility>

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

// Declarations are enough here, as the messages are only taken by reference. The .cpp includes the
// full definitions.
class ItemRow;
struct Master_Cart;
struct Master_Carts;

class CartRow {
 public:
  explicit CartRow(const Master_Cart& row);

  Masked<std::int32_t> Id;
  // This field hides the enum of the same name inside the class, so the type has to be written as
  // talvora::CartType.
  MaskedEnum<talvora::CartType> CartType;
  // Selects the rule in IsLocked: 0 and 1 use UnlockLevel, 2 uses CartTypeUnlock_Value as the
  // required StarBottle level, and other values keep the cart locked.
  Masked<std::int32_t> CartTypeUnlock_Type;
  Masked<std::int32_t> CartTypeUnlock_Value;
  // For a row without a type, lookups use a level derived from the id, which can differ from this
  // one.
  Masked<std::int32_t> CartLevel;
  Masked<std::int32_t> Inventory_Worker;
  Masked<std::int32_t> Inventory_Bird;
  Masked<std::int32_t> Inventory_Piggy;
  Masked<std::int32_t> Inventory_Gain;
  Masked<std::int32_t> BuffId;
  Masked<std::int32_t> UnlockLevel;
  Masked<std::int32_t> UpgradeItem01;
  Masked<std::uint32_t> UpgradeItem01Amount;
  Masked<std::int32_t> UpgradeItem02;
  Masked<std::uint32_t> UpgradeItem02Amount;
  Masked<std::int32_t> UpgradeItem03;
  Masked<std::uint32_t> UpgradeItem03Amount;
  Masked<std::int32_t> UpgradeItem04;
  Masked<std::uint32_t> UpgradeItem04Amount;
  Masked<std::uint32_t> UpgradeGold;
  Masked<std::int32_t> UpgradeTime;
  Masked<std::int32_t> UpgradeExp;
  Masked<std::uint32_t> Complete_Price;
  // 0 means that the cart isn't for sale, and GetBuyableCartWithType skips it.
  Masked<std::int32_t> Price_Type;
  Masked<std::int32_t> Price_Buy;
  Masked<std::int32_t> Price_Sell;
  Masked<std::int32_t> RewardExp;
  Masked<std::int32_t> Auto_CartValue;
  std::string CartModelFileName;
  std::string CartFileName;
  std::string CartDescription;
  float Speed;
  float Acceleration;
  float AngularSpeed;
  float Sight;
  float SizeInMyVillage;
  float SizeInFieldMap;
  float DriverScale;
  float CartSizeInfo;
  float DriverSizeInfo;
  bool Upgrade;
  float Auto_Inventory_WorkerMin;

  std::string Name() const { return LocalisedText(name_); }

  std::string GetCartTypeString() const;
  std::string GetBuffString() const;
  // The materials for an upgrade. `index` is from 0 to 3.
  RowPtr<ItemRow> GetUpgradeItem(std::int32_t index) const;
  std::uint32_t GetUpgradeItemAmount(std::int32_t index) const;
  // The inner cast takes the plain number out of Masked before the enum is built. The range isn't
  // checked, so test Price_Type first, as CheckPrice does.
  Currency GetPriceType() const { return Currency{static_cast<std::int32_t>(Price_Type)}; }

  // Returns the price for finishing an upgrade with `seconds` left, in proportion to the time. Never 0.
  std::int32_t GetFinishPrice(std::int64_t seconds) const;

  // These functions depend on the current player.
  bool IsLocked() const;
  bool CheckPrice() const;

 private:
  std::string name_;
};

// The carts: three types, each with its own levels.
class CartTables {
 public:
  void SetCartData(const Master_Carts& table);

  std::int32_t GetMaxCartLevel() const { return maxCartLevel_; }
  RowPtr<CartRow> GetCart(CartType type, std::int32_t level) const { return cartsByTypeAndLevel_.Get({type, level}); }
  RowPtr<CartRow> GetCart(std::int32_t id) const { return carts_.Get(id); }
  RowPtr<CartRow> GetFirstCart() const;
  RowPtr<CartRow> GetLastCart() const;
  RowList<CartRow> GetCartArray() const;
  RowPtr<CartRow> GetBuyableCartWithType(CartType type) const;
  // Returns the carts that are unlocked at exactly this player level.
  RowList<CartRow> GetCartByPlayerLevel(std::int32_t level) const;

 protected:
  void InitCarts() { carts_.Clear(); }

 private:
  OrderedMap<std::int32_t, RowPtr<CartRow>> carts_;
  OrderedMap<std::pair<CartType, std::int32_t>, RowPtr<CartRow>> cartsByTypeAndLevel_;
  // The value before the first load. SetCartData counts from 0, so an empty table leaves 0 here,
  // not 1.
  std::int32_t maxCartLevel_ = 1;
};

const CartTables& CartRows();

}  // namespace talvora
