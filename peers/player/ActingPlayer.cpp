/*
 * Applies the effects of a request to one player's record: goods, items, piggies, birds,
 * buildings, carts and rewards. Methods that take something away throw a Refusal if the player has
 * too little, while most that add something take what fits and return that amount. Reward uses
 * these amounts to send the rest to the mailbox. Many methods return pointers or references into
 * the record's lists, and these become invalid when an entry is added to the same list.
 */
#include "peers/player/ActingPlayer.hpp"

#include <algorithm>
#include <limits>

#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/rules/Growth.hpp"
#include "client/state/rules/Numbering.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/rules/Store.hpp"
#include "client/state/rules/checks/Carts.hpp"
#include "client/state/rules/checks/Room.hpp"
#include "peers/player/Calendar.hpp"
#include "peers/player/Find.hpp"
#include "peers/player/Mailbox.hpp"
#include "peers/player/Rankings.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

using GroupId = ItemGroupKind;
using Sort = ItemSort;

// Adds up in 64 bits, so that the sum of many smaller fields doesn't overflow.
template <class Records>
std::int64_t Total(const Records& records) {
  std::int64_t total = 0;
  for (const auto& record : records) total += record.Amount;
  return total;
}

// Adds `count`, but stops at the largest value that the field can store.
template <class Amount>
void AddClamped(Amount& amount, std::int64_t count) {
  amount = static_cast<Amount>(std::min<std::int64_t>(amount + count, std::numeric_limits<Amount>::max()));
}

// The sign is checked too, because subtracting a negative amount would increase what the player
// has.
void CheckAmount(std::int64_t count, std::int64_t held) {
  if (count < 0) throw Refusal(NetworkResultCode::INVALID_PARAMETER, "the amount is negative");
  if (count > held) throw Refusal(NetworkResultCode::NOT_ENOUGH_NUMBER_OF_OBJECTS);
}

// Returns the most that the player can have of these goods. Except for gold, this is at most the largest 32-bit number,
// because the record can't store more.
std::int64_t MaxGoods(const ActingPlayer& player, Currency currency) {
  // The limit can depend on the star bottle's current level. A player without a bottle passes
  // nullopt.
  const auto bottle = player.FindUpgradeRow(BuildingType::StarBottle);
  const std::int64_t most =
      CurrencyLimit(currency, bottle ? std::optional<std::int64_t>(bottle->UpgradePrice) : std::nullopt);
  return currency == Currency::Gold ? most : std::min<std::int64_t>(most, std::numeric_limits<std::int32_t>::max());
}

}  // namespace

// Drops expired items before any method can count or use them. An ExpireTime of 0 means that the
// item doesn't expire, and an item that expires exactly now is still kept.
ActingPlayer::ActingPlayer(talvora::Session& session, PlayerRecord& record, Random& dice)
    : Session(session), Record(record), Dice(dice), time_(session.Now) {
  std::erase_if(record.Inventory.ItemList,
                [&](const auto& held) { return held.ExpireTime != 0 && held.ExpireTime < session.Now; });
}

std::int64_t ActingPlayer::ResolveActionTime(std::int64_t stated) {
  // Time can't run backwards or into the future. With a last action at 100 and the present at 160,
  // a stated 90 becomes 100, 130 stays and 200 becomes 160. The inner min keeps the bounds in
  // order if the last action is later than the present, since std::clamp requires that.
  Record.LastActionTime = std::clamp(stated, std::min(Record.LastActionTime, Session.Now), Session.Now);
  return time_ = Record.LastActionTime;
}

std::int64_t ActingPlayer::GetGoods(Currency currency) const {
  const UserDataResponse& user = Record.User;
  switch (currency) {
    case Currency::Gem:
      return user.Gem;
    case Currency::Gold:
      return user.Gold;
    case Currency::Exp:
      return user.Exp;
    case Currency::BottleExp:
      return user.BottleExp;
    case Currency::FriendPoint:
      return user.FriendPoint;
    default:
      // Goods that the record doesn't store count as 0, so Pay refuses a positive price in them.
      return 0;
  }
}

void ActingPlayer::SetGoods(Currency currency, std::int64_t amount) {
  UserDataResponse& user = Record.User;
  // Gold alone is stored in 64 bits. For the others, callers must keep the amount within 32 bits,
  // which MaxGoods does for IncreaseGoods.
  const auto narrow = static_cast<std::int32_t>(amount);
  if (currency == Currency::Gem) user.Gem = narrow;
  if (currency == Currency::Gold) user.Gold = amount;
  if (currency == Currency::Exp) user.Exp = narrow;
  if (currency == Currency::BottleExp) user.BottleExp = narrow;
  if (currency == Currency::FriendPoint) user.FriendPoint = narrow;
}

// All checks come before the change, so a refused payment leaves the balance as it was.
void ActingPlayer::Pay(Currency currency, std::int64_t price) {
  if (currency == Currency::None) return;
  if (price < 0) throw Refusal(NetworkResultCode::INVALID_PARAMETER, "the price is negative");
  if (price > GetGoods(currency)) throw Refusal(NetworkResultCode::NOT_ENOUGH_MONEY);
  SetGoods(currency, GetGoods(currency) - price);
}

// Adds goods up to the player's limit. Experience is first raised by active buffs and afterwards
// exchanged for levels.
void ActingPlayer::IncreaseGoods(Currency currency, std::int64_t count) {
  const auto settings = PlayerRows().PlayerSettings();
  const std::int32_t maxLevel = settings ? std::int32_t{settings->PlayerLevelMax} : 1;
  if (currency == Currency::Exp) {
    // At the highest level, experience is no longer collected or counted. Without the settings row
    // the highest level is 1.
    if (Level() >= maxLevel) return;
    count = ApplyBuff(count, BuffPercent(BuffType::PlayerExp));
  }
  const std::int64_t held = GetGoods(currency);
  // With a limit of 1000 and 950 held, a gain of 80 adds 50. A player who is already above the
  // limit gains nothing but loses nothing either.
  const std::int64_t taken =
      std::clamp<std::int64_t>(count, 0, std::max<std::int64_t>(MaxGoods(*this, currency) - held, 0));
  SetGoods(currency, held + taken);
  // Counts what was really added, not what was offered.
  Count(ActionTypes::MONEY_ACQUIRED, static_cast<std::int32_t>(currency), taken);
  if (currency != Currency::Exp) return;

  Growth growth{Level(), GetGoods(Currency::Exp)};
  // One gain can be enough for several levels, so this repeats until LevelUpPlayer returns false.
  // What is left in `growth` is then stored.
  while (LevelUpPlayer(growth, maxLevel, ExpForPlayerLevel)) {
  }
  Record.User.Level = growth.Level;
  SetGoods(Currency::Exp, growth.Exp);
}

// Adds up the percentages of all running buffs of this type. Expired buffs stay in the record, so
// they must be skipped here.
std::int64_t ActingPlayer::BuffPercent(BuffType type) const {
  std::int64_t sum = 0;
  for (const Proto_Buff& buff : Record.Buffs.Buffs) {
    const auto row = buff.Time > Session.Now ? SkillRows().GetBuff(buff.BuffId) : nullptr;
    if (row && row->Type == type) sum += row->Value01;
  }
  return sum;
}

// Returns the list in which an item of this kind is kept, or null if the id isn't in the master
// data. Every sort other than Material and Product shares ItemList. The list can be changed
// although the method is const, because Record is a reference.
std::vector<Proto_UserInventoryItem>* ActingPlayer::FindItemList(std::int32_t itemId) const {
  const auto item = ItemRows().GetItem(itemId);
  if (!item) return nullptr;
  InventoryDataResponse& inventory = Record.Inventory;
  if (item->GetSort() == Sort::Material) return &inventory.MaterialList;
  if (item->GetSort() == Sort::Product) return &inventory.ProductList;
  return &inventory.ItemList;
}

std::int64_t ActingPlayer::GetItemCount(std::int32_t id) const {
  const auto* items = FindItemList(id);
  const auto* held = items ? Find(*items, &Proto_UserInventoryItem::Id, id) : nullptr;
  return held ? held->Amount : 0;
}

void ActingPlayer::RemoveItem(std::int32_t id, std::int64_t count) {
  // Also protects the dereference below: an unknown id has a count of 0, so a positive amount is
  // refused here and 0 returns on the next line.
  CheckAmount(count, GetItemCount(id));
  if (count == 0) return;
  auto& items = *FindItemList(id);
  auto* held = Find(items, &Proto_UserInventoryItem::Id, id);
  held->Amount -= static_cast<std::int32_t>(count);
  // Items don't keep an empty entry, unlike piggies and birds, whose entries also hold a level.
  if (held->Amount == 0) std::erase_if(items, [id](const auto& item) { return item.Id == id; });
}

// Returns the capacity of the matching building at its current level minus what is stored. The
// result is negative if the store is overfull, so callers must handle values below 0. A missing
// building has a capacity of 0.
std::int64_t ActingPlayer::GetEmptySpace(InventoryType inventory) const {
  using Upgrade = BuildingUpgradeRow;
  // `places` selects the column with the capacity, because the piggy camp has a separate one for
  // each kind of piggy.
  const auto without = [this](std::int64_t held, BuildingType home,
                              std::int32_t Upgrade::* places = &Upgrade::Ability01) {
    const auto row = FindUpgradeRow(home);
    return (row ? (*row).*places : 0) - held;
  };
  const PiggyDataResponse& piggies = Record.Piggies;
  switch (inventory) {
    case InventoryType::Material:
      return without(Total(Record.Inventory.MaterialList), BuildingType::MaterialStorage);
    case InventoryType::Product:
      return without(Total(Record.Inventory.ProductList), BuildingType::ItemStorage);
    case InventoryType::BabyPiggy:
      // Piggies that are growing up still take a place each. With 20 places, 12 babies and 3
      // growing piggies, 5 places are free.
      return without(Total(piggies.BabyList) + std::ssize(piggies.GrowUpList), BuildingType::PiggyCamp);
    case InventoryType::CollectPiggy:
      return without(Total(piggies.CollectList), BuildingType::PiggyCamp, &Upgrade::Ability02);
    case InventoryType::MakePiggy:
      return without(Total(piggies.MakeList), BuildingType::PiggyCamp, &Upgrade::Ability03);
    case InventoryType::Unit:
      return without(Total(Record.Units.UnitList), BuildingType::BirdCamp);
    case InventoryType::CartLab:
      return without(std::ssize(Record.Garage.Carts), BuildingType::CartLab);
    default:
      return 0;
  }
}

std::int64_t ActingPlayer::GetEmptySpaceForItem(std::int32_t id) const {
  const auto item = ItemRows().GetItem(id);
  if (!item) return 0;
  if (item->GetSort() == Sort::Material) return GetEmptySpace(InventoryType::Material);
  if (item->GetSort() == Sort::Product) return GetEmptySpace(InventoryType::Product);
  // A disposable item's limit applies to all disposable items together.
  return item->GetLimit() - Total(*FindItemList(id));
}

// The id must be in the master data, which AddItem ensures before it calls this.
std::int64_t ActingPlayer::RoomForItem(std::int32_t id, bool isCheckOver) const {
  const auto item = ItemRows().GetItem(id);
  const bool isDisposable = item->GetSort() == Sort::Disposable;
  // Without the check there is no limit, except for disposable tickets, whose limit always
  // applies.
  if (!isCheckOver && !(isDisposable && item->GetGroupId() == GroupId::Ticket)) return Store::Unlimited;
  const std::int64_t room = GetEmptySpaceForItem(id);
  // For disposable items, the total of all of them decides whether there is any room. If there is,
  // the amount follows from this item's own count.
  return room < 1 || !isDisposable ? std::max<std::int64_t>(room, 0)
                                   : Store::FreeRoom(item->GetLimit(), GetItemCount(id));
}

std::int64_t ActingPlayer::AddItem(std::int32_t id, std::int64_t count, bool isCheckOver) {
  auto* items = FindItemList(id);
  if (!items) return 0;
  const std::int64_t taken = std::clamp<std::int64_t>(count, 0, RoomForItem(id, isCheckOver));
  // Returns early so that no entry with an amount of 0 is created.
  if (taken == 0) return 0;
  auto* held = Find(*items, &Proto_UserInventoryItem::Id, id);
  if (!held) {
    held = &items->emplace_back();
    held->Id = id;
  }
  AddClamped(held->Amount, taken);
  if (ItemRows().GetItem(id)->GetGroupId() == GroupId::OneDayItem)
    held->ExpireTime = static_cast<std::int32_t>(StartOfDay(DayOf(Session.Now) + 1));
  return taken;
}

std::vector<Proto_Piggy>* ActingPlayer::FindPiggyList(std::int32_t piggyId) const {
  const auto piggy = PiggyRows().GetPiggy(piggyId);
  if (!piggy) return nullptr;
  if (piggy->PiggyType == PiggyType::MAKE) return &Record.Piggies.MakeList;
  // Types other than MAKE and COLLECT belong to the baby list.
  return piggy->PiggyType == PiggyType::COLLECT ? &Record.Piggies.CollectList : &Record.Piggies.BabyList;
}

std::int64_t ActingPlayer::GetPiggyCount(std::int32_t id) const {
  const auto* piggies = FindPiggyList(id);
  const auto* held = piggies ? Find(*piggies, &Proto_Piggy::PiggyId, id) : nullptr;
  return held ? held->Amount : 0;
}

std::int32_t ActingPlayer::GetPiggyLevel(std::int32_t id) const {
  const auto* piggies = FindPiggyList(id);
  const auto* held = piggies ? Find(*piggies, &Proto_Piggy::PiggyId, id) : nullptr;
  // A piggy that the player doesn't have counts as level 1, and so does a stored level below 1.
  return held ? std::max(held->Level, 1) : 1;
}

// Returns the player's entry and creates one at level 1 if there is none. Callers that only want
// to look should use GetPiggyCount, which adds nothing.
Proto_Piggy& ActingPlayer::Piggy(std::int32_t id) {
  auto* piggies = FindPiggyList(id);
  if (!piggies) throw Refusal(NetworkResultCode::MISSING_MASTER_DATA, "no such piggy");
  if (auto* held = Find(*piggies, &Proto_Piggy::PiggyId, id)) return *held;
  Proto_Piggy& piggy = piggies->emplace_back();
  piggy.PiggyId = id;
  piggy.Level = 1;
  return piggy;
}

void ActingPlayer::RemovePiggy(std::int32_t id, std::int64_t count) {
  CheckAmount(count, GetPiggyCount(id));
  // The entry remains at an amount of 0, so the piggy's level is still there when the player gets
  // another.
  if (count > 0) Piggy(id).Amount -= static_cast<std::int16_t>(count);
}

std::int64_t ActingPlayer::RoomForPiggies(PiggyType type) const {
  const InventoryType inventory = type == PiggyType::MAKE      ? InventoryType::MakePiggy
                                  : type == PiggyType::COLLECT ? InventoryType::CollectPiggy
                                                               : InventoryType::BabyPiggy;
  // One free place is enough for a whole batch. With 9 of 10 places taken, 5 more piggies all fit,
  // and after that none do.
  return GetEmptySpace(inventory) > 0 ? Store::Unlimited : 0;
}

std::int64_t ActingPlayer::AddPiggy(std::int32_t id, std::int64_t count, bool isCheckOver) {
  const auto row = PiggyRows().GetPiggy(id);
  if (!row) return 0;
  const std::int64_t room = isCheckOver ? RoomForPiggies(row->PiggyType) : Store::Unlimited;
  const std::int64_t taken = std::clamp<std::int64_t>(count, 0, room);
  // Piggy would create an entry, so it is called only if something is added.
  if (taken > 0) AddClamped(Piggy(id).Amount, taken);
  return taken;
}

std::int64_t ActingPlayer::GetUnitCount(std::int32_t id) const {
  const auto* held = Find(Record.Units.UnitList, &Proto_Unit::UnitId, id);
  return held ? held->Amount : 0;
}

Proto_Unit& ActingPlayer::Unit(std::int32_t id) {
  if (auto* held = Find(Record.Units.UnitList, &Proto_Unit::UnitId, id)) return *held;
  // The master data is checked only for a new bird, before the entry is added, so a refusal leaves
  // the list unchanged.
  if (!UnitRows().GetUnit(id)) throw Refusal(NetworkResultCode::MISSING_MASTER_DATA, "no such bird");
  Proto_Unit& unit = Record.Units.UnitList.emplace_back();
  unit.UnitId = id;
  unit.Level = 1;
  unit.SkillLevel = 1;
  return unit;
}

void ActingPlayer::RemoveUnit(std::int32_t id, std::int64_t count) {
  CheckAmount(count, GetUnitCount(id));
  // Keeps the entry with its level and skill level even at an amount of 0.
  if (count > 0) Unit(id).Amount -= static_cast<std::int32_t>(count);
}

std::int64_t ActingPlayer::AddUnit(std::int32_t id, std::int64_t count, bool isCheckOver) {
  // Unlike piggies, birds are limited one by one: with 9 of 10 places taken, only 1 of 5 is added.
  const std::int64_t room =
      isCheckOver ? std::max<std::int64_t>(GetEmptySpace(InventoryType::Unit), 0) : Store::Unlimited;
  const std::int64_t taken = std::clamp<std::int64_t>(count, 0, room);
  // An unknown id throws here, whereas AddItem and AddPiggy return 0 for it.
  AddClamped(Unit(id).Amount, taken);
  return taken;
}

Proto_Building& ActingPlayer::Building(std::int32_t uniqueId) {
  if (auto* building = Find(Record.Village.BuildingList, &Proto_Building::UID, uniqueId)) return *building;
  throw Refusal(NetworkResultCode::MISSING_OBJECT, "the player has no such building");
}

// Returns the first building of this type in the list, whatever its status, or null. Buildings
// without a master data row are passed over.
Proto_Building* ActingPlayer::FindBuilding(BuildingType type) const {
  const auto found = std::ranges::find_if(Record.Village.BuildingList, [type](const Proto_Building& building) {
    const auto row = BuildingRows().GetBuildingData(building.BuildingId);
    return row && row->Type == type;
  });
  return found == Record.Village.BuildingList.end() ? nullptr : &*found;
}

talvora::RowPtr<BuildingUpgradeRow> ActingPlayer::FindUpgradeRow(BuildingType type) const {
  const Proto_Building* building = FindBuilding(type);
  // Null if the player has no such building. GetEmptySpace and MaxGoods rely on this and handle
  // it.
  return building ? BuildingRows().GetBuildingUpgrade(building->BuildingId, building->Level) : nullptr;
}

// Counts either the copies in the inventory or all the others, never both together.
std::int32_t ActingPlayer::CountBuildings(std::int32_t buildingId, bool inInventory) const {
  return static_cast<std::int32_t>(std::ranges::count_if(Record.Village.BuildingList, [&](const Proto_Building& each) {
    return each.BuildingId == buildingId && (each.Status == ToNumber(BuildingStatus::Inventory)) == inInventory;
  }));
}

Proto_Building& ActingPlayer::AddBuilding(std::int32_t buildingId, BuildingStatus status) {
  const auto row = RequireRow(BuildingRows().GetBuildingData(buildingId), "no such building");
  auto& buildings = Record.Village.BuildingList;
  // The id is chosen before the new entry exists, so the entry's own blank id isn't taken into
  // account.
  const std::int32_t uniqueId = NextUniqueId(buildings, [](const Proto_Building& building) { return building.UID; });
  Proto_Building& building = buildings.emplace_back();
  building.UID = static_cast<std::uint16_t>(uniqueId);
  building.BuildingId = static_cast<std::uint16_t>(buildingId);
  building.Level = 1;
  building.Status = ToNumber(status);
  building.SlotCount = static_cast<std::uint8_t>(row->GetSlotCount(1));
  return building;
}

Proto_Cart& ActingPlayer::Cart(std::int32_t cartId) {
  if (auto* cart = Find(Record.Garage.Carts, &Proto_Cart::CartId, cartId)) return *cart;
  throw Refusal(NetworkResultCode::MISSING_OBJECT, "the player has no such cart");
}

// Refuses a cart that is busy. One that passes may still be marked as on an automatic trip, which
// is ended here so that the caller can use the cart.
Proto_Cart& ActingPlayer::RequireIdleCart(std::int32_t cartId) {
  Require(Actions::IsCartIdle(cartId));
  Proto_Cart& cart = Cart(cartId);
  if (cart.Status == ToNumber(CartStatus::AutoPlay)) EndTrip(cart);
  return cart;
}

// Brings the cart back to the village and clears its timers. Its cargo isn't touched.
void ActingPlayer::EndTrip(Proto_Cart& cart) {
  cart.MapIndex = static_cast<std::int16_t>(MapRows().GetMapMyVillageId());
  cart.AutoPlayTime = 0;
  cart.AutoPlayCompleteTime = 0;
  cart.Status = ToNumber(CartStatus::Available);
}

Proto_Cart& ActingPlayer::AddCart(std::int32_t masterId) {
  constexpr std::int8_t FirstDriver = 1;
  // Throws before anything is added if the cart is unknown.
  const auto row = RequireRow(CartRows().GetCart(masterId), "no such cart");
  auto& carts = Record.Garage.Carts;
  const std::int32_t cartId = NextUniqueId(carts, [](const Proto_Cart& cart) { return cart.CartId; });
  Proto_Cart& cart = carts.emplace_back();
  cart.CartId = static_cast<std::int16_t>(cartId);
  cart.Master_CartId = static_cast<std::int16_t>(masterId);
  cart.Type = static_cast<std::int8_t>(static_cast<CartType>(row->CartType));
  cart.Master_DriverId = FirstDriver;
  cart.Status = ToNumber(CartStatus::Available);
  cart.BuildingUID = -1;
  cart.MapIndex = -1;
  return cart;
}

// Can stop at the first match, because SetLoaded keeps a single entry for each combination of
// cart, type and id.
std::int64_t ActingPlayer::GetLoaded(std::int32_t cartId, LoadedType type, std::int32_t id) const {
  for (const Proto_CartLoaded& each : Record.Garage.Loadeds)
    if (each.Game_CartId == cartId && each.LoadedType == ToNumber(type) && each.Master_LoadedId == id)
      return each.Amount;
  return 0;
}

std::int64_t ActingPlayer::GetLoaded(std::int32_t cartId, LoadedType type) const {
  std::int64_t total = 0;
  for (const Proto_CartLoaded& each : Record.Garage.Loadeds)
    if (each.Game_CartId == cartId && each.LoadedType == ToNumber(type)) total += each.Amount;
  return total;
}

// Sums up this cart's cargo and compares it with the capacities of its master data row. Without a
// row, the result is a default FreeCapacity.
FreeCapacity ActingPlayer::GetFreeCapacity(const Proto_Cart& cart) const {
  const auto row = CartRows().GetCart(cart.Master_CartId);
  if (!row) return {};
  CartCargo cargo;
  for (const Proto_CartLoaded& each : Record.Garage.Loadeds)
    if (each.Game_CartId == cart.CartId) cargo.Add(LoadedType{each.LoadedType}, each.Master_LoadedId, each.Amount);
  return FreeCapacity::Calculate(
      cargo, {row->Inventory_Worker, row->Inventory_Bird, row->Inventory_Piggy, row->Inventory_Gain});
}

// Replaces the amount instead of adding to it. The old entry is removed first, so there are no
// duplicates, and a count of 0 or less simply unloads the cargo.
void ActingPlayer::SetLoaded(std::int32_t cartId, LoadedType type, std::int32_t id, std::int64_t count) {
  auto& cargo = Record.Garage.Loadeds;
  std::erase_if(cargo, [&](const Proto_CartLoaded& each) {
    return each.Game_CartId == cartId && each.LoadedType == ToNumber(type) && each.Master_LoadedId == id;
  });
  if (count <= 0) return;
  Proto_CartLoaded& loaded = cargo.emplace_back();
  loaded.LoadedType = static_cast<std::int8_t>(type);
  loaded.Game_CartId = static_cast<std::int16_t>(cartId);
  loaded.Master_LoadedId = static_cast<std::int16_t>(id);
  AddClamped(loaded.Amount, count);
}

Proto_Cart& ActingPlayer::CurrentCart() {
  // A positive CartId in the user data is what marks the player as travelling. RewardAtLocation
  // tests the same condition.
  if (Record.User.CartId <= 0)
    throw Refusal(NetworkResultCode::INVALID_OBJECT_STATE, "the player has no cart on a map");
  return Cart(Record.User.CartId);
}

// Loads as much as fits and returns that amount.
std::int64_t ActingPlayer::Load(const Proto_Cart& cart, LoadedType type, std::int32_t id, std::int64_t count) {
  const std::int64_t taken =
      std::clamp<std::int64_t>(count, 0, std::max<std::int64_t>(GetFreeCapacity(cart).RoomFor(type), 0));
  // SetLoaded overwrites, so the present amount is added first. With 3 on board, room for 2 and 4
  // offered, the cart holds 5 afterwards and the result is 2.
  SetLoaded(cart.CartId, type, id, GetLoaded(cart.CartId, type, id) + taken);
  return taken;
}

// Gives one reward and reports the outcome. `value` carries an extra result for some types: the
// end time of a buff, the unique id of the first decoration, or the id of a new cart.
Proto_RewardInfo ActingPlayer::Reward(const Rewards::Reward& reward, std::int64_t buffSeconds) {
  const std::int32_t id = reward.RewardId;
  const std::int32_t count = std::max(reward.RewardCount, 0);
  // `taken` starts as the full count, so types that don't change it leave nothing over for the
  // mailbox.
  std::int64_t taken = count, value = 0;
  switch (reward.RewardType) {
    case RewardType::Item:
      taken = AddItem(id, count);
      break;
    case RewardType::Piggy:
      taken = AddPiggy(id, count);
      break;
    case RewardType::Unit:
      taken = AddUnit(id, count);
      break;
    case RewardType::PlayerIcon:
      Record.User.PlayerIcon = id;
      break;
    case RewardType::Buff:
      value = AddBuff(id, buffSeconds * count);
      break;
    case RewardType::Deco:
      // Add all decorations or none, as the client does. Otherwise, client and server would give the next building
      // different ids.
      if (!Actions::HasRoomFor(reward)) taken = 0;
      for (std::int32_t copy = 0; copy < taken; ++copy) {
        const std::int32_t uniqueId = AddBuilding(id, BuildingStatus::Inventory).UID;
        if (copy == 0) value = uniqueId;
      }
      break;
    case RewardType::Cart:
      value = AddCart(id).CartId;
      break;
    default:
      // The remaining types are tried as goods. What exceeds the limit for goods isn't sent to the
      // mailbox, because `taken` stays at the full count.
      if (const Currency currency = ExpandMethods::ConvertCurrency(reward.RewardType); currency != Currency::None)
        IncreaseGoods(currency, count);
      break;
  }
  return FinishReward(reward, taken, value);
}

// Describes the reward for the response and stores what didn't fit. If 7 of 10 were taken,
// RewardCount is 10, InventoryAddCount is 7 and the mailbox gets 3.
Proto_RewardInfo ActingPlayer::FinishReward(const Rewards::Reward& reward, std::int64_t taken, std::int64_t value) {
  Proto_RewardInfo info;
  info.RewardType = static_cast<std::uint8_t>(reward.RewardType);
  info.RewardId = reward.RewardId;
  info.RewardCount = reward.RewardCount;
  info.InventoryAddCount = static_cast<std::int32_t>(taken);
  info.RewardValue1 = value;
  if (const std::int32_t rest = info.RewardCount - info.InventoryAddCount; rest > 0)
    Session.State<Mailbox>().StoreOverflow({reward.RewardType, reward.RewardId, rest});
  return info;
}

std::vector<Proto_RewardInfo> ActingPlayer::Reward(const Rewards& rewards) {
  std::vector<Proto_RewardInfo> infos;
  // The order matters: earlier rewards use up room that later ones might need.
  for (const Rewards::Reward& reward : rewards) infos.push_back(Reward(reward));
  return infos;
}

// On a map, rewards that can be cargo go into the current cart, and what doesn't fit goes to the
// mailbox. Everything else, and everything in the village, is given by Reward.
Proto_RewardInfo ActingPlayer::RewardAtLocation(const Rewards::Reward& reward) {
  const auto hold = Record.User.CartId > 0 ? CargoTypeOf(reward.RewardType, reward.RewardId) : std::nullopt;
  return hold ? FinishReward(reward, Load(CurrentCart(), *hold, reward.RewardId, reward.RewardCount)) : Reward(reward);
}

// A single roll selects one row of the drop table, and all rewards of that row are returned. If no
// row matches, the result is empty.
Rewards ActingPlayer::DrawRewards(std::int32_t dropId) {
  constexpr std::int64_t Sides = 100;  // the weights of a drop table add up to 100
  const auto rate = static_cast<std::int32_t>(Dice.range(std::int64_t{0}, Sides));
  const auto drop = MonsterRows().GetMonsterGroupDrop(dropId, rate);
  Rewards rewards;
  for (std::int32_t i = 0; drop && i < drop->GetRewardTypeCount(); ++i)
    rewards.Append({drop->GetRewardType(i), drop->GetRewardItemId(i), drop->GetRewardCount(i)});
  return rewards;
}

// Uses the materials that the player has and charges gems for the rest, up to `gems`. If 5 are
// needed, 3 are held and one costs 2 gems, this removes 3 and charges 4.
void ActingPlayer::SpendMaterials(const Actions::Materials& materials, std::int64_t gems) {
  std::int64_t price = 0;
  for (const Actions::Material& material : materials) {
    const auto item = ItemRows().GetItem(material.ItemId);
    if (!item || material.Count <= 0) continue;
    const std::int64_t held = std::min(GetItemCount(material.ItemId), material.Count);
    price += (material.Count - held) * item->GetGem();
    // Removing at once means that a material listed twice finds only what is left the second time.
    RemoveItem(material.ItemId, held);
  }
  if (price > gems) throw Refusal(NetworkResultCode::NOT_ENOUGH_NUMBER_OF_OBJECTS, "materials are missing");
  Pay(Currency::Gem, price);
}

std::int32_t ActingPlayer::AddBuff(std::int32_t id, std::int64_t seconds) {
  auto* buff = Find(Record.Buffs.Buffs, &Proto_Buff::BuffId, id);
  if (!buff) {
    buff = &Record.Buffs.Buffs.emplace_back();
    buff->BuffId = id;
  }
  // A running buff is extended from its end, an expired one starts again from now. At time 1000,
  // 600 seconds turn an end of 1300 into 1900, but an end of 800 into 1600.
  buff->Time = static_cast<std::int32_t>(std::max<std::int64_t>(buff->Time, Session.Now) + seconds);
  return buff->Time;
}

GambleTries ActingPlayer::GetGambleTries(std::int64_t time) const {
  const auto row = RequireRow(FunctionRows().GetGamble(0));
  // The record stores the last charge, but GambleTries works with the next one. With an interval
  // of 600, a last charge at 1000 means the next is at 1600. SetGambleTries converts it back.
  GambleTries tries{Record.User.GambleRemainCount, Record.User.GambleLastChargeTime + row->GambleCountChargeTime};
  // Recharges only this copy. The record changes when the caller passes the result to
  // SetGambleTries.
  tries.Recharge(time, row->GambleCountMax, row->GambleCountChargeTime);
  return tries;
}

void ActingPlayer::SetGambleTries(const GambleTries& tries) {
  Record.User.GambleRemainCount = tries.Count;
  Record.User.GambleLastChargeTime = tries.NextChargeTime - FunctionRows().GetGamble(0)->GambleCountChargeTime;
}

// Finds the counter for this action and parameter, or creates it, so even a lookup can add an
// entry. The counter itself is in Param2.
std::int64_t& ActingPlayer::CountOf(ActionTypes type, std::int32_t parameter) {
  auto& actions = Record.Events.ActionHistory.Actions;
  const auto found = std::ranges::find_if(
      actions, [&](const auto& action) { return action.ActionType == ToNumber(type) && action.Param1 == parameter; });
  if (found != actions.end()) return found->Param2;
  GameEventSystem::ActionRecord& action = actions.emplace_back();
  action.ActionType = ToNumber(type);
  action.Param1 = parameter;
  return action.Param2;
}

// Adds to the counter and also scores the action in the current ranking if it is worth points: 3
// actions of 5 points each score 15.
void ActingPlayer::Count(ActionTypes type, std::int32_t parameter, std::int64_t amount) {
  CountOf(type, parameter) += amount;
  if (const std::int64_t points = GetPointsForAction(type, parameter) * amount; points > 0)
    Rankings::GetCurrent(Session).Score(Session.MemberId, points, Session.Now);
}

// For actions whose best value counts rather than the sum. With a count of 7, an amount of 5
// changes nothing, and 9 raises it to 9. No ranking points are given here.
void ActingPlayer::RaiseCountTo(ActionTypes type, std::int32_t parameter, std::int64_t amount) {
  std::int64_t& count = CountOf(type, parameter);
  count = std::max(count, amount);
}

}  // namespace talvora
