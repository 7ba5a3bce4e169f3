/*
 * Holds the player's carts in one list and answers queries by scanning it. Records create or
 * update carts through AddCart and Cart::SetCart; SetLoaded then fills in the cargo and ignores
 * carts that aren't in the list, so carts have to come first. Status changes go through
 * Cart::SetStatus, which makes CartState recount the upgrades shown by the cart lab. The cart in
 * use is remembered by id rather than by pointer, and SetCart passes the same id to the map state.
 */
#include "client/state/map/CartState.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora {

using Cart = CartState::Cart;

namespace {

constexpr std::int32_t FirstDriver = 1;

// False for unknown types in the server's cargo records, which are ignored.
bool IsKnownCargoType(CartCargo::LoadedType type) {
  return type >= CartCargo::LoadedType::Min && type < CartCargo::LoadedType::Max;
}

}  // namespace

void Cart::SetCart(const Proto_Cart& record) {
  // Has to run before `Id` is overwritten. An `Id` of 0 means that no record has been applied yet,
  // and gives 1.
  PrevId = Id == 0 ? std::int16_t{1} : std::int16_t{Id};
  Id = record.CartId;
  CartMasterId = record.Master_CartId;
  DriverId = record.Master_DriverId;
  type_ = MaskedEnum<CartType>(record.Type);
  UpgradeCompleteTime = record.UpgradeCompleteTime;
  ParkingLotBuildingUID = record.BuildingUID;
  MapIndex = record.MapIndex;
  AutoPlayTime = record.AutoPlayTime;
  AutoPlayCompleteTime = record.AutoPlayCompleteTime;
  Autoplay_CompleteImmediatelyPrice = record.Gem;
  Locked = record.Locked != 0;
  const CartStatus status{record.Status};
  // A record can still say Upgrade when the time is already over. With a completion time of 1000
  // and a clock at 1000, nothing remains, so the cart becomes UpgradeComplete. UpgradeCompleteTime
  // must be assigned before this line, because GetUpgradeRemainTime reads it.
  SetStatus(status == CartStatus::Upgrade && GetUpgradeRemainTime() == 0 ? CartStatus::UpgradeComplete : status);
}

// The new status is stored before the recount, which reads it from the list of carts. An unchanged
// status skips the recount.
void Cart::SetStatus(CartStatus status) {
  if (status == Status()) return;
  status_ = MaskedEnum<CartStatus>(static_cast<std::int32_t>(status));
  Carts().UpdateCartLab();
}

std::int32_t Cart::Level() const {
  const auto row = CartRows().GetCart(CartMasterId);
  return row ? static_cast<std::int32_t>(row->CartLevel) : 0;
}

// Relies on the levels of a cart type having consecutive row ids. If row 103 is followed by a row
// 104 of another type, or by none, 103 is the highest level.
bool Cart::IsMaxLevel() const {
  const auto next = CartRows().GetCart(CartMasterId + 1);
  return !next || next->CartType != Type();
}

std::int64_t Cart::GetUpgradeRemainTime() const {
  return std::max<std::int64_t>(UpgradeCompleteTime - Timer::Now(), 0);
}

std::int64_t Cart::GetAutoPlayRemainTime(std::int64_t currentTime) const {
  return std::max<std::int64_t>(AutoPlayCompleteTime - currentTime, 0);
}

std::int32_t Cart::GetUpgradeImmediatelyPrice() const {
  const auto row = CartRows().GetCart(CartMasterId);
  return row ? row->GetFinishPrice(GetUpgradeRemainTime()) : 0;
}

std::int32_t Cart::GetAutoplayCompleteImmediatelyPrice(std::int64_t currentTime) const {
  return FinishPrice(Autoplay_CompleteImmediatelyPrice, GetAutoPlayRemainTime(currentTime), AutoPlayTime);
}

// Each bird counts its hit points plus ten times its strength, both with the cart's bonus. Three
// birds with 100 hit points and strength 20, on a cart that adds 30 and 5, give 3 * (130 + 10 *
// 25) = 1140. Birds without a unit or upgrade row add nothing.
std::int32_t Cart::GetBattlePower() const {
  const auto row = CartRows().GetCart(CartMasterId);
  const auto buff = row ? SkillRows().GetBuff(row->BuffId) : nullptr;
  const std::int64_t extraStr = buff ? std::int64_t{buff->Value01} : 0;
  const std::int64_t extraHp = buff ? std::int64_t{buff->Value02} : 0;

  std::int64_t power = 0;
  for (const auto& [id, count] : GetLoadedUnits()) {
    const auto unit = Units().GetUnit(id);
    const auto stats = unit ? UnitRows().GetUnitUpgrade(id, unit->GetLevel()) : nullptr;
    if (stats) power += count * (stats->GetHp() + extraHp + 10 * (stats->GetStr() + extraStr));
  }
  return static_cast<std::int32_t>(power);
}

std::int64_t Cart::GetCollectablePiggyCount(ItemGroupKind itemGroupId) const {
  const auto piggy = PiggyRows().GetPiggyByItemGroupId(itemGroupId);
  return piggy ? GetLoadedPiggyCount(piggy->Id) : 0;
}

// If both inventories are too small, the message is about the piggies only, so a shortage of room
// for birds shows up at the next check. `onComplete` is only handed to the message: when this
// returns true, it isn't called, and the caller has to carry on by itself.
bool Cart::CheckLoadedUnitsAndPiggysClearable(bool showPopup, Action<bool> onComplete) const {
  const bool piggiesFit = Piggies().GetCollectPiggyInventoryEmptySpace() >= TotalPiggyCount();
  if (piggiesFit && Units().GetUnitInventoryEmptySpace() >= TotalUnitCount()) return true;
  if (showPopup)
    Game().Host().ShowNotEnoughInventorySpace(piggiesFit ? InventoryType::Unit : InventoryType::CollectPiggy,
                                              std::move(onComplete));
  return false;
}

// Removes from the cart only what the village has really taken in, measured by the count before
// and after adding. If 10 birds are aboard and the village count rises from 4 to 10, 6 leave the
// cart and 4 stay.
void Cart::UnloadUnitsAndPiggys() {
  auto& units = Units();
  for (const auto& [id, count] : GetLoadedUnits()) {
    const std::int64_t before = units.GetUnitCount(id, true);
    units.AddUnit(id, count, true);
    RemoveLoadedUnits(id, units.GetUnitCount(id, true) - before);
  }
  auto& piggies = Piggies();
  for (const auto& [id, count] : GetLoadedPiggys()) {
    const std::int64_t before = piggies.GetPiggyCount(id, true);
    piggies.AddPiggy(id, count, true);
    RemoveLoadedPiggys(id, piggies.GetPiggyCount(id, true) - before);
  }
}

CartCapacity Cart::GetCapacity() const {
  const auto row = CartRows().GetCart(CartMasterId);
  if (!row) return {};
  // The values are matched by position: workers (birds and piggies together), birds, piggies,
  // cargo.
  return {row->Inventory_Worker, row->Inventory_Bird, row->Inventory_Piggy, row->Inventory_Gain};
}

void CartState::ResetCarts() {
  carts_.clear();
  currentCartId_.reset();
}

// Destroys the old carts along with their cargo, so SetLoaded has to be called again afterwards.
// The current id is kept, and finds the new cart if the list still contains it.
void CartState::SetCarts(const std::vector<Proto_Cart>& records) {
  carts_.clear();
  for (const Proto_Cart& record : records) AddCart(record);
  // Needed even though SetStatus also recounts: an empty list changes no status, yet the lab's
  // counts must drop to 0. It runs before the signal, so that listeners find the counts updated.
  UpdateCartLab();
  OnResetCarts();
}

Cart& CartState::AddCart(const Proto_Cart& record) {
  Cart* cart = GetCart(record.CartId);
  // The cart joins the list before SetCart runs, because the recount that SetStatus starts only
  // sees carts in the list. An existing cart keeps its cargo.
  if (!cart) cart = carts_.emplace_back(std::make_unique<Cart>()).get();
  cart->SetCart(record);
  return *cart;
}

// Builds a record so that the cart is set up in the same way as one from the server. If `uniqueId`
// is already in use, that cart is overwritten.
bool CartState::AddCart(std::int16_t uniqueId, std::int16_t masterId) {
  const auto row = CartRows().GetCart(masterId);
  if (!row) return false;
  Proto_Cart record;
  record.CartId = uniqueId;
  record.Master_CartId = masterId;
  record.Type = static_cast<std::int8_t>(static_cast<CartType>(row->CartType));
  record.Master_DriverId = FirstDriver;
  record.Status = static_cast<std::int8_t>(Cart::CartStatus::Available);
  // Any value below 1 means not parked, which is what GetCartFree looks for.
  record.BuildingUID = -1;
  record.MapIndex = -1;
  AddCart(record);
  return true;
}

void CartState::DeleteCart(std::int16_t uniqueId) {
  std::erase_if(carts_, [&](const auto& cart) { return cart->Id == uniqueId; });
  // Reset the current id, because the next new cart may get the same one.
  if (currentCartId_ == uniqueId) currentCartId_.reset();
  auto& maps = Maps();
  // The map state holds its own copy of the id, which is cleared with 0.
  if (maps.GetCurrentCartId() == uniqueId) maps.SetCurrentCartId(0);
  // The deleted cart may have been counted as upgrading or complete.
  UpdateCartLab();
}

void CartState::SetLoaded(const Proto_CartLoaded& record) {
  const Cart::LoadedType type{record.LoadedType};
  Cart* cart = GetCart(record.Game_CartId);
  if (!cart || !IsKnownCargoType(type)) return;
  // Only birds and piggies are limited to the cart's free space. Items and baby piggies are set
  // without that limit.
  const bool isWorker = type == Cart::LoadedType::Piggy || type == Cart::LoadedType::Unit;
  cart->SetLoadedCount(type, record.Master_LoadedId, record.Amount, isWorker);
}

void CartState::AllCartPendingsToCartInventory() {
  for (const auto& cart : carts_) cart->PendingAllToInventory();
}

// An unknown id changes nothing, so the previous cart stays current.
void CartState::SetCart(std::int16_t id) {
  if (!GetCart(id)) return;
  currentCartId_ = id;
  Maps().SetCurrentCartId(id);
}

std::int16_t CartState::GetCartBuildingUidReturn() const {
  const Cart* cart = GetCart();
  return cart ? std::int16_t{cart->ParkingLotBuildingUID} : std::int16_t{0};
}

CartState::CartList CartState::Select(const std::function<bool(const Cart&)>& fits) const {
  CartList selected;
  for (const auto& cart : carts_)
    if (fits(*cart)) selected.push_back(cart.get());
  return selected;
}

// Returns the earliest added cart that fits. The list keeps ownership, so the pointer dies with
// DeleteCart or SetCarts.
Cart* CartState::First(const std::function<bool(const Cart&)>& fits) const {
  const auto cart = std::find_if(carts_.begin(), carts_.end(), [&](const auto& each) { return fits(*each); });
  return cart == carts_.end() ? nullptr : cart->get();
}

Cart* CartState::GetCart(std::int16_t uniqueId) const {
  return First([&](const Cart& cart) { return cart.Id == uniqueId; });
}

// Pass the id of a real parking lot: -1 would match a cart that isn't parked. The same holds for
// GetCartAtMap and carts that aren't on a map.
Cart* CartState::GetCartAtParkingLot(std::int16_t parkingLotUniqueId) const {
  return First([&](const Cart& cart) { return cart.ParkingLotBuildingUID == parkingLotUniqueId; });
}

Cart* CartState::GetCartAtMap(std::int32_t mapId) const {
  return First([&](const Cart& cart) { return cart.MapIndex == mapId; });
}

std::int16_t CartState::GetCartIdAtParkingLot(std::int16_t parkingLotUniqueId) const {
  const Cart* cart = GetCartAtParkingLot(parkingLotUniqueId);
  return cart ? std::int16_t{cart->Id} : std::int16_t{-1};
}

CartState::CartList CartState::GetCartArray() const {
  return Select([](const Cart&) { return true; });
}

// Any type other than Unit is counted as Piggy.
std::int64_t CartState::GetCrewCountOnCarts(Cart::LoadedType type, std::int32_t id) const {
  std::int64_t count = 0;
  for (const Cart* cart : GetCartArray())
    count += type == Cart::LoadedType::Unit ? cart->GetLoadedUnitCount(id) : cart->GetLoadedPiggyCount(id);
  return count;
}

CartState::CartList CartState::GetCartFree() const {
  return Select([](const Cart& cart) { return cart.ParkingLotBuildingUID < 1; });
}

CartState::CartList CartState::GetCartWithMasterId(std::int32_t cartMasterId) const {
  return Select([&](const Cart& cart) { return cart.CartMasterId == cartMasterId; });
}

CartState::CartList CartState::GetCartWithType(CartType cartType) const {
  return Select([&](const Cart& cart) { return cart.Type() == cartType; });
}

bool CartState::IsCartUpgrading() const {
  return First([](const Cart& cart) { return cart.Status() == Cart::CartStatus::Upgrade; });
}

// Starting at 1 also covers carts whose row is missing, for which Level returns 0.
std::int32_t CartState::GetCartMaxLevelWithType(CartType cartType) const {
  std::int32_t highest = 1;
  for (const Cart* cart : GetCartWithType(cartType)) highest = std::max(highest, cart->Level());
  return highest;
}

std::int32_t CartState::GetCartLabEmptySpace() const {
  const auto lab = Buildings().GetOwnUpgrade(BuildingType::CartLab);
  return lab ? lab->Ability01 : 0;
}

// Counts from scratch, so it can be called after any change and however often. Two carts in
// Upgrade and one in UpgradeComplete give 2 and 1. The building is only touched when a number
// differs, and nothing happens while the player has no lab.
void CartState::UpdateCartLab() const {
  auto* lab = Buildings().GetOwnBuilding(BuildingType::CartLab);
  if (!lab) return;
  const auto count = [&](Cart::CartStatus status) {
    return static_cast<std::int32_t>(Select([&](const Cart& cart) { return cart.Status() == status; }).size());
  };
  if (const auto running = count(Cart::CartStatus::Upgrade); running != lab->ProcessCount())
    lab->SetProcessCount(running);
  if (const auto complete = count(Cart::CartStatus::UpgradeComplete); complete != lab->ProcessCompleteCount())
    lab->SetProcessCompleteCount(complete);
}

}  // namespace talvora
