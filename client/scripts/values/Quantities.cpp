/*
 * Reads the game's quantities for event scripts, such as levels, inventories and counts of past
 * actions. A static table maps a GameDataType to its parameters, its result type and the way to
 * read it, either from the host's action counts or through a function. A twin type measures the
 * increase since the event's start: StoreStartCount saves the value in the event's local
 * variables, and ReadQuantity later subtracts it. The save has to come first for the difference to
 * count from the start. Lookups go through FindQuantity, which lets a twin without an entry share
 * that of its base.
 */
#include "client/scripts/values/Quantities.hpp"

#include <algorithm>
#include <chrono>
#include <optional>
#include <span>
#include <string_view>
#include <type_traits>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/scripts/ScriptUi.hpp"

namespace talvora::GameEventSystem {
namespace {

// Names the local variable that holds a start value. StoreStartCount and ReadQuantity both pass
// the twin's type, not the base's, so the two must keep using the same one.
std::string StartKey(GameDataType type) { return "init_" + std::to_string(static_cast<std::int32_t>(type)); }

// Returns the inventory that the first parameter names. Throws if it isn't in `known`.
ScriptInventory ReadInventory(const Arguments& parameters, std::initializer_list<ScriptInventory> known) {
  // The enum can hold a number that has no enumerator, so a script may pass anything here. The
  // check against `known` is what stops such numbers as well as inventories that the quantity
  // doesn't handle.
  const ScriptInventory inventory{parameters.Id(0)};
  if (std::ranges::count(known, inventory) == 0) ThrowNotSupported("that inventory for this quantity");
  return inventory;
}

// Accepts the seven inventories that exist; a number such as 7 still throws.
ScriptInventory ReadAnyInventory(const Arguments& parameters) {
  using enum ScriptInventory;
  return ReadInventory(parameters, {Materials, Products, Items, AllItems, Piggies, Birds, GrowPiggies});
}

// Growing piggies are counted as a whole, so `id` has no effect for them. AllItems is passed on as
// Items, which HeldCount takes as items of any kind.
std::int64_t CountInInventory(ScriptHost& host, ScriptInventory inventory, std::int32_t id) {
  if (inventory == ScriptInventory::GrowPiggies) return host.CountGrowingPiggies();
  return host.HeldCount(inventory == ScriptInventory::AllItems ? ScriptInventory::Items : inventory, id);
}

// Expects the inventory in the first parameter and the cart in the second, so quantities with item
// ids have them in the third. AllItems becomes Items, as in CountInInventory. A cart that the
// player doesn't have gives an empty map, not an error.
ScriptHost::Counts ReadCargo(const Arguments& parameters, std::initializer_list<ScriptInventory> known) {
  const ScriptInventory inventory = ReadInventory(parameters, known);
  const auto cartId = static_cast<std::int16_t>(parameters.Id(1));
  return parameters.Context.Host().Cargo(cartId,
                                         inventory == ScriptInventory::AllItems ? ScriptInventory::Items : inventory);
}

// Returns 0 if the player has no such building, which callers use as "not built". Of several
// copies, the highest level counts: levels 2 and 5 give 5.
std::int32_t HighestLevel(const std::vector<ScriptHost::Building>& buildings, std::int32_t buildingId) {
  std::int32_t highest = 0;
  for (const ScriptHost::Building& building : buildings)
    if (building.BuildingId == buildingId) highest = std::max(highest, building.Level);
  return highest;
}

// Passes `matches` the player's building together with its master data row. Buildings without a
// row are left out of the count.
template <class Matches>
std::int64_t CountBuildings(ScriptHost& host, Matches matches) {
  return std::ranges::count_if(host.Buildings(), [&](const ScriptHost::Building& building) {
    const auto row = BuildingRows().GetBuildingData(building.BuildingId);
    return row && matches(building, *row);
  });
}

// Returns one level per cart of the type, duplicates included, so the size of the list is also the
// number of such carts. Carts without a master data row are skipped.
std::vector<std::int32_t> CartLevels(ScriptHost& host, std::int32_t cartType) {
  std::vector<std::int32_t> levels;
  for (const std::int32_t model : host.CartRowIds()) {
    const auto row = CartRows().GetCart(model);
    if (row && row->CartType == CartType{cartType}) levels.push_back(row->CartLevel);
  }
  return levels;
}

// Returns when the current day or week began in the game's time zone, in Unix seconds.
std::int64_t StartOfPeriod(ScriptHost& host, bool isWeek) {
  using namespace std::chrono;
  // The host's clock runs in milliseconds, the conversion below takes seconds.
  const auto now = static_cast<std::uint64_t>(host.UnixMilliseconds() / 1000);
  // The time is made local before it is cut to whole days. Cutting first would give midnight in
  // UTC, not in the game's time zone.
  sys_days day = floor<days>(Timer::ConvertUnixTimeToLocalDateTime(now));
  // Weeks begin on Monday. Subtracting weekdays gives 0 to 6 days, never a negative number: a
  // Wednesday goes back 2 days, a Sunday 6.
  if (isWeek) day -= weekday(day) - Monday;
  // `day` holds a local date, so it has to be converted back before it is comparable with
  // CURRENT_TIME.
  return static_cast<std::int64_t>(Timer::ConvertLocalDateTimeToUnixTime(day));
}

// Collects the items of six factories, using the player's level and the level of his best factory
// of the kind.
LongList CraftableItems(ScriptHost& host) {
  using Factory = BuildingRow::FactoryIdType;
  using Group = ItemGroupKind;
  constexpr std::pair<Factory, Group> Factories[] = {
      {Factory::Lumbermill, Group::WoodWork}, {Factory::Workshop, Group::Jewelry}, {Factory::Kitchen, Group::Food},
      {Factory::Craftshop, Group::Wool},      {Factory::Forge, Group::Tool},       {Factory::Lab, Group::Chemicals}};
  // Fetched once, as the loop searches the same list for all the factories.
  const auto buildings = host.Buildings();
  OrderedSet<std::int32_t> items;
  for (const auto& [factory, group] : Factories) {
    // The level is 0 for a factory that the player doesn't have. Its group is still looked up,
    // with 0 as the last argument.
    const std::int32_t level = HighestLevel(buildings, static_cast<std::int32_t>(factory));
    items.Add(ItemRows().GetCraftableItems(group, 0, host.Level(), 0, level));
  }
  return {items.begin(), items.end()};
}

// Checks the ids from 10000 to 10005, both included. An id without a row is skipped, and so is an
// item whose required level is above the player's; an equal level is enough.
LongList GatherableItems(ScriptHost& host) {
  constexpr std::int32_t FirstGathered = 10000, LastGathered = 10005;
  LongList items;
  for (std::int32_t id = FirstGathered; id <= LastGathered; ++id) {
    const auto row = ItemRows().GetItem(id);
    if (row && row->RequiredPlayerLevel <= host.Level()) items.push_back(id);
  }
  return items;
}

// Returns the ids in the inventory, with one exception: for GrowPiggies, the list has a single
// element, which is the number of growing piggies and not an id.
LongList GetHeldIds(ScriptHost& host, ScriptInventory inventory) {
  using enum ScriptInventory;
  if (inventory == GrowPiggies) return {host.CountGrowingPiggies()};
  LongList ids;
  // HeldIds is asked for each of the three kinds in turn, and the results are joined in that
  // order.
  for (const ScriptInventory each :
       inventory == AllItems ? std::vector{Materials, Products, Items} : std::vector{inventory})
    for (const std::int32_t id : host.HeldIds(each)) ids.push_back(id);
  return ids;
}

// Replaces the ids in its own copy of the list by their counts. The result therefore has the same
// length and order as the ids, and an id that is listed twice is counted twice.
template <class Count>
LongList CountEach(LongList ids, Count count) {
  for (std::int64_t& id : ids) id = count(static_cast<std::int32_t>(id));
  return ids;
}

LongList AcquiredCounts(const Arguments& parameters, bool isSinceStart) {
  // Called for its check alone: an inventory outside these three throws, but which of them it is
  // makes no difference to the counts.
  ReadInventory(parameters, {ScriptInventory::Materials, ScriptInventory::Products, ScriptInventory::Items});
  // ACQUIRED_COUNTS has the item ids in its third parameter. ACQUIRED_COUNTS_SINCE_QUEST_START has them in the second,
  // and their initial counts in the third.
  LongList counts = CountEach(parameters.Longs(isSinceStart ? 1 : 2), [&](std::int32_t id) {
    // This is the total number acquired so far, not what the player still holds.
    return parameters.Context.Host().ActionCount(ActionTypes::ITEM_ACQUIRED, id);
  });
  if (!isSinceStart) return counts;
  const LongList starts = parameters.Longs(2);
  // The transform below takes as many elements from `starts` as there are counts, so a shorter
  // list would be read past its end. Surplus elements are ignored.
  if (starts.size() < counts.size()) throw ScriptError("fewer starting counts than items");
  // Subtracts by position: counts of {12, 5} with starts of {10, 5} give {2, 0}.
  std::transform(counts.begin(), counts.end(), starts.begin(), counts.begin(), WrappedDifference);
  return counts;
}

using Args = const Arguments&;

// A quantity that scripts can read. Many quantities have a twin that only counts from the start of the script's event.
struct Quantity {
  // A quantity that counts an action, such as battles. If `parameters` isn't empty, scripts must pass the id of what to
  // count, such as a kind of monster.
  Quantity(GameDataType type, ActionTypes action, std::string_view parameters = "", std::int32_t twinOffset = 1)
      : Type(type), Parameters(parameters), Action(action), TwinOffset(twinOffset) {}
  // `Function` returns the quantity's current value.
  template <class Function>
  Quantity(GameDataType type, std::string_view parameters, std::int32_t twinOffset, Function)
      : Type(type), Parameters(parameters), TwinOffset(twinOffset) {
    using Found = std::invoke_result_t<Function, ScriptHost&, Args>;
    using Value = std::conditional_t<std::is_integral_v<Found> && !std::is_same_v<Found, bool>, std::int64_t, Found>;
    // Derives the type that scripts see from what the function returns. Integers of any width
    // become 64-bit, so a level declared as 32-bit is a LONG, while bool, double and lists keep
    // their types.
    Result = TypeOf(ScriptValue(std::in_place_type<Value>));
    // The function object is created anew inside, which works only for lambdas without captures.
    // In return, Read can be a plain function pointer, and a new entry can't carry state of its
    // own.
    Read = [](ScriptHost& host, Args args) -> ScriptValue { return Value(Function{}(host, args)); };
  }

  // Returns the current value, not the increase since the event's start.
  ScriptValue Evaluate(Args args) const {
    ScriptHost& host = args.Context.Host();
    if (!Action) return Read(host, args);
    // Whether a count has a key follows from the parameters: without any, the count of the whole
    // action is read.
    return Parameters.empty() ? GetValueWithOutKey(*Action, host) : GetValueWithKey(*Action, args);
  }

  GameDataType Type;
  std::string_view Parameters;  // as in Signature
  // The default applies to action counts, which are 64-bit integers. The other constructor
  // replaces it.
  ValueType Result = ValueType::LONG;
  // Either this or Read is set, depending on the constructor, and Evaluate chooses by this one.
  std::optional<ActionTypes> Action;
  ScriptValue (*Read)(ScriptHost&, Args) = nullptr;
  std::int32_t TwinOffset;  // the twin's GameDataType minus this one; 0 if there is no twin
};

std::span<const Quantity> Quantities() {
  using enum GameDataType;
  using enum ScriptInventory;
  using Building = ScriptHost::Building;
  using Row = BuildingRow;
  // The return type must be spelled out: the body only throws, so it would be deduced as void, and
  // the table needs a type for the entry.
  constexpr auto Unsupported = [](ScriptHost&, Args) -> std::int64_t { ThrowNotSupported("a count of quests"); };
  // Built on the first call and kept until the program ends, so pointers and spans to its entries
  // stay valid. The search runs from top to bottom and takes the first entry of a type. An entry
  // whose twin offset is wrong would turn an unrelated type into its twin.
  static const Quantity quantities[] = {
      {CURRENT_TIME, "", 0, [](ScriptHost& host, Args) { return host.UnixMilliseconds() / 1000; }},
      {CURRENT_DATE, "", 0, [](ScriptHost& host, Args) { return StartOfPeriod(host, false); }},
      {GOLD, "l", 2, [](ScriptHost& host, Args args) { return host.Goods(Currency{args.Id(0)}); }},
      {GOLD_ACQUIRED, ActionTypes::MONEY_ACQUIRED, "l", 2},
      {EXP, "", 1, [](ScriptHost& host, Args) { return host.Goods(Currency::Exp); }},
      {LEVEL, "", 1, [](ScriptHost& host, Args) { return host.Level(); }},
      {QUEST_COMPLETION_COUNT, "", 1, Unsupported},
      {QUEST_COMPLETION_COUNT_SINCE_QUEST_START, "", 0, [](ScriptHost&, Args) { return 0; }},
      {QUEST_ABANDON_COUNT, "", 1, Unsupported},
      {QUEST_ABANDON_COUNT_SINCE_QUEST_START, "", 0, [](ScriptHost&, Args) { return 0; }},
      {MONSTERS_BATTLE_COUNT, ActionTypes::BATTLE},
      {MONSTER_BATTLE_COUNT, ActionTypes::BATTLE, "l"},
      {MONSTER_GROUPS_BATTLE_COUNT, ActionTypes::BATTLE_MONSTER_GROUP},
      {MONSTER_GROUP_BATTLE_COUNT, ActionTypes::BATTLE_MONSTER_GROUP, "l"},
      {EVENT_IDS_OF_TYPE, "l", 0,
       [](ScriptHost& host, Args args) { return host.Events().GetEventIDsByType(EventTypes{args.Id(0)}); }},
      {CRAFTABLE_ITEMS, "", 0, [](ScriptHost& host, Args) { return CraftableItems(host); }},
      {BUILDING_UPGRADE_LEVEL, "l", 0,
       [](ScriptHost& host, Args args) { return HighestLevel(host.Buildings(), args.Id(0)); }},
      {GATHERABLE_ITEMS, "", 0, [](ScriptHost& host, Args) { return GatherableItems(host); }},
      {IDS_IN_INVENTORY, "l", 0, [](ScriptHost& host, Args args) { return GetHeldIds(host, ReadAnyInventory(args)); }},
      {NUMBER_OF_ITEMS_IN_INVENTORY, "ll", 0,
       [](ScriptHost& host, Args args) {
         const auto inventory = ReadInventory(args, {Materials, Products, Items, Piggies, Birds, GrowPiggies});
         // The id is not even read for growing piggies, since it wouldn't change their number.
         return CountInInventory(host, inventory, inventory == GrowPiggies ? 0 : args.Id(1));
       }},
      {NUMBERS_OF_ITEMS_IN_INVENTORY, "lL", 0,
       [](ScriptHost& host, Args args) {
         const ScriptInventory inventory = ReadAnyInventory(args);
         // With GrowPiggies, each id gets the same number, that of all growing piggies.
         return CountEach(args.Longs(1), [&](std::int32_t id) { return CountInInventory(host, inventory, id); });
       }},
      {INVENTORY_CAPACITY, "l", 0,
       [](ScriptHost& host, Args args) {
         return host.Capacity(ReadInventory(args, {Materials, Products, Piggies, Birds}));
       }},
      {ACQUIRED_COUNT, "ll", 1,
       [](ScriptHost& host, Args args) {
         // The inventory is checked but not used further: acquired items are counted by id alone.
         ReadInventory(args, {Materials, Products, Items});
         return host.ActionCount(ActionTypes::ITEM_ACQUIRED, args.Id(1));
       }},
      {ACQUIRED_COUNTS, "l?L", 0, [](ScriptHost&, Args args) { return AcquiredCounts(args, false); }},
      {ACQUIRED_COUNTS_SINCE_QUEST_START, "lLL", 0, [](ScriptHost&, Args args) { return AcquiredCounts(args, true); }},
      {CURRENTLY_VISITING_FRIEND, "", 0, [](ScriptHost& host, Args) { return host.IsVisitingFriend(); }},
      {CURRENT_MAP_ID, "", 0, [](ScriptHost& host, Args) { return host.CurrentMapId(); }},
      {CART_IN_SIGHT, "", 0,
       [](ScriptHost& host, Args) { return !host.Ui() || !host.Ui()->IsUiActive("UICartDirection"); }},
      {IDS_IN_CART, "ll", 0,
       [](ScriptHost&, Args args) {
         LongList ids;
         // The map is sorted by id, so the ids come out in ascending order. The counts are
         // dropped.
         for (const auto& [id, count] : ReadCargo(args, {Materials, Piggies, Birds})) ids.push_back(id);
         return ids;
       }},
      {NUMBER_OF_ITEMS_IN_CART, "lll", 0,
       [](ScriptHost&, Args args) {
         // Indexing the map yields 0 for an id that isn't in the cart, where at() would throw. The
         // map is a temporary copy, so the entry this adds is lost with it.
         return ReadCargo(args, {Materials, Products, Items, Piggies, Birds})[args.Id(2)];
       }},
      {NUMBERS_OF_ITEMS_IN_CART, "llL", 0,
       [](ScriptHost&, Args args) {
         // Read once for the whole list of ids. It can't be const, because looking up a missing id
         // inserts a 0: a cargo of 5 pieces of item 1 gives {5, 0} for the ids {1, 2}.
         auto cargo = ReadCargo(args, {Materials, Products, Items, AllItems, Piggies, Birds});
         return CountEach(args.Longs(2), [&](std::int32_t id) { return cargo[id]; });
       }},
      {CURRENT_TIME_IN_MILLISECOND, "", 0, [](ScriptHost& host, Args) { return host.UnixMilliseconds(); }},
      {EVENT_IDS, "", 0, [](ScriptHost& host, Args) { return host.Events().GetEventIDs(); }},
      {NUMBER_OF_CARTS, ActionTypes::CartCount_All},
      {ITEMCOUNT_GROUPID, ActionTypes::ItemCount_GroupId, "l"},
      {ITEMCOUNT_GRADE, ActionTypes::ItemCount_Grade, "l"},
      {BIRDCOUNT_UNITID, ActionTypes::BirdCount_UnitId, "l"},
      {BIRDCOUNT_ALL, ActionTypes::BirdCount_All},
      {BIRDLEVEL_UNITID, "l", 1, [](ScriptHost& host, Args args) { return host.BirdLevel(args.Id(0)); }},
      {BIRDLEVELUPCOUNT_ALL, ActionTypes::BirdLevelUpCount_All},
      {BIRDSKILLLEVEL_UNITID, "l", 1, [](ScriptHost& host, Args args) { return host.BirdSkillLevel(args.Id(0)); }},
      {BIRDSKILLUPCOUNT_ALL, ActionTypes::BirdSkillUpCount_All},
      {BABYPIGGYGETCOUNT_FROMWORLD, ActionTypes::BabyPiggyGetCount_FromWorld},
      {PIGGYCOUNT_FROMCAMP_ALL, ActionTypes::PiggyCount_FromCamp_All},
      {PIGGYCOUNT_FROMCAMP_PIGGYID, ActionTypes::PiggyCount_FromCamp_PiggyId, "l"},
      {PIGGYLEVEL_PIGGYID, "l", 1, [](ScriptHost& host, Args args) { return host.PiggyLevel(args.Id(0)); }},
      {PIGGYLEVELUPCOUNT_ALL, ActionTypes::PiggyLevelUpCount_All},
      {QUESTCOMPLETECOUNT_VILLAGE, ActionTypes::QuestCompleteCount_Village},
      {QUESTCOMPLETECOUNT_WORLD, ActionTypes::QuestCompleteCount_World},
      {MONSTERGROUPKILLCOUNT_ALL, ActionTypes::MonsterGroupKillCount_All},
      {MONSTERGROUPKILLCOUNT_GROUPID, ActionTypes::MonsterGroupKillCount_GroupId, "l"},
      {DUNGEONENTERCOUNT, ActionTypes::DungeonEnterCount},
      {MONSTERKILLCOUNT_DUNGEONID, ActionTypes::MonsterKillCount_DungeonId, "l"},
      {MONSTERKILLCOUNT_ALL, ActionTypes::MonsterKillCount_All},
      {BUILDINGCOUNT_BUILDINGID, "l", 1,
       [](ScriptHost& host, Args args) {
         // Includes buildings that are not settled, unlike BUILDINGCOUNT_INVENTORY below.
         return std::ranges::count(host.Buildings(), args.Id(0), &Building::BuildingId);
       }},
      {BUILDINGCOUNT_TYPE, "l", 1,
       [](ScriptHost& host, Args args) {
         const BuildingType type{args.Id(0)};
         // The type is in the master data, not in the player's building, which is why this goes
         // through CountBuildings.
         return CountBuildings(host, [&](const Building&, const Row& row) { return row.Type == type; });
       }},
      {BUILDINGACTIVATION_BUILDINGID, ActionTypes::BuildingActivation_BuildingId, "l"},
      {BUILDINGUPGRADECOUNT_BUILDINGID, ActionTypes::BuildingUpgradeCount_BuildingId, "l"},
      {BUILDINGUPGRADECOUNT_ALL, ActionTypes::BuildingUpgradeCount_All},
      {FACTORYSLOTADDCOUNT_ALL, ActionTypes::FactorySlotAddCount_All},
      {CARTCOUNT_CARTTYPE, "l", 1,
       [](ScriptHost& host, Args args) { return std::ssize(CartLevels(host, args.Id(0))); }},
      {CARTCOUNT_ALL, ActionTypes::CartCount_All},
      {CARTMAXLEVEL_CARTTYPE, ActionTypes::CartMaxLevel_By_CartType, "l"},
      // Returns the highest level of the player's carts. CARTMAXLEVEL_CARTTYPE reads the action history instead.
      {CARTMAXLEVEL_CARTTYPE_SINCE_QUEST_START, "l", 0,
       [](ScriptHost& host, Args args) {
         const std::vector<std::int32_t> levels = CartLevels(host, args.Id(0));
         // The maximum of an empty range is undefined, so a player without such a cart gets 1.
         return levels.empty() ? 1 : std::ranges::max(levels);
       }},
      {CARTUPGRADECOUNT_ALL, ActionTypes::CartUpgradeCount_All},
      {GOLD_GAIN_FROMSTAND, ActionTypes::Gold_Gain_FromStand},
      {SELLCOUNT_MYPRODUCT, ActionTypes::SellCount_MyProduct},
      {GOLD_GAIN_FROMTRADEMARKET, ActionTypes::Gold_Gain_FromTradeMarket},
      {BUYCOUNT_OTHERUSERPRODUCT, ActionTypes::BuyCount_OtherUserProduct},
      {GOLD_SPEND_OTHERUSERPRODUCT, ActionTypes::Gold_Spend_OtherUserProduct},
      {GEMSENDCOUNT, ActionTypes::GemSendCount},
      {FRIENDSHIPPOINTGAINCOUNT, ActionTypes::FriendshipPointGainCount},
      {VILLAGEVISITCOUNT_OTHERUSER, ActionTypes::VillageVisitCount_OtherUser},
      {WORLDVISITCHECK_WORLDID, ActionTypes::WorldVisitCheck_WorldID, "l"},
      {BUSHREMOVECOUNT, ActionTypes::BushRemoveCount},
      {CLOUDREMOVECOUNT, ActionTypes::CloudRemoveCount},
      {RANDOMBOXCOUNT_FROMWORLD, ActionTypes::RandomBoxCount_FromWorld},
      {CLEARCHECK_ALLMISSIONONLIST, ActionTypes::ClearCheck_AllMissionOnList},
      {CLEARCHECK_MISSIONID, ActionTypes::ClearCheck_MissionId, "l"},
      {CLEARCHECK_WEEKLYATTENDANCE, ActionTypes::ClearCheck_WeeklyAttendance},
      {ATTENDANCECOMBOMAXCOUNT, ActionTypes::AttendanceComboMaxCount},
      {STARALTARREWARDGETCOUNT, ActionTypes::StarAltarRewardGetCount},
      {FRIENDCOUNT, ActionTypes::FriendCount_All},
      {CHATCOUNT, "", 1, [](ScriptHost& host, Args) { return host.ChatCount(); }},
      {PIGGYMOBILIZEUSECOUNT, ActionTypes::PiggyMobilizeUseCount},
      {PIGGYWHISTLEUSECOUNT, ActionTypes::PiggyWhistleUseCount},
      {AUTOPLAYUSECOUNT, ActionTypes::AutoPlayUseCount},
      {RESOURCECOLLECTCOUNT_ITEMID, ActionTypes::COLLECT, "l"},
      {BUILDINGCOUNT_INVENTORY, "l", 1,
       [](ScriptHost& host, Args args) {
         const Row::InventoryType inventory{args.Id(0)};
         return CountBuildings(host, [&](const Building& building, const Row& row) {
           // Both conditions must hold: the row assigns the building to that inventory, and the
           // building is idle or stored.
           return row.Inventory == inventory && building.IsSettled;
         });
       }},
      {PLAYERLEVEL, "", 1, [](ScriptHost& host, Args) { return host.Level(); }},
      {MONSTERGROUPKILLCOUNT_GROUPTYPE, ActionTypes::MonsterGroupKillCount_GroupType, "l"},
      {STARTTIME_OF_WEEK, "", 0, [](ScriptHost& host, Args) { return StartOfPeriod(host, true); }},
      {CURRENT_CART_ID, "", 0, [](ScriptHost& host, Args) { return host.CurrentCartId(); }},
      {DRIVER_SKILL_REMAIN_COOL_TIME, "", 0, [](ScriptHost& host, Args) { return host.DriverSkillCooldown(); }},
      {BUILDINGHIGHESTLEVEL_BUILDINGID, "l", 1,
       [](ScriptHost& host, Args args) { return HighestLevel(host.Buildings(), args.Id(0)); }},
      {ACHIEVEMENTCLEARCOUNT_TYPE, ActionTypes::AchievementClearCount_Type, "l"},
      {PIGGYCAPTURECOUNT, ActionTypes::PiggyCaptureCount},
  };
  return quantities;
}

// Returns null if not found. Most types that end with _SINCE_QUEST_START have no entry of their own. For these, returns
// the quantity whose increase they measure.
const Quantity* FindQuantity(GameDataType type) {
  // An entry of its own wins over the base. This lets a twin such as
  // CARTMAXLEVEL_CARTTYPE_SINCE_QUEST_START be read differently from its base.
  const auto row = std::ranges::find(Quantities(), type, &Quantity::Type);
  if (row != Quantities().end()) return &*row;
  const auto plain = BaseQuantityOf(type);
  // Recurses one level at most, because BaseQuantityOf returns types that have an entry.
  return plain ? FindQuantity(*plain) : nullptr;
}

// For callers that can't go on without an entry: an unknown type throws here, and the message
// contains its number.
const Quantity& QuantityOf(GameDataType type) {
  const Quantity* quantity = FindQuantity(type);
  if (!quantity) ThrowNotSupported("quantity " + std::to_string(static_cast<std::int32_t>(type)));
  return *quantity;
}

// Returns a copy of the fetcher with two fixed parameters: its first one, evaluated now, and the
// action's present count. Later changes to either no longer affect the node, so the count can
// serve as a starting value.
NodePointer AddCountParameter(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action, bool hasKey) {
  const NodePointer first = evaluator.InstantiateValue(MakeNode(Arguments(evaluator, fetcher)[0]));
  // The key is read from the instantiated node, so it is the same value that the new node will
  // hold. Without a key, -1 asks for the count of the whole action.
  const auto key = hasKey ? static_cast<std::int32_t>(evaluator.Get<std::int64_t>(*first)) : -1;
  const NodePointer count = MakeConstant(evaluator.Host().ActionCount(action, key));
  // Keeps the fetcher's numbers, so the new node still refers to the same quantity.
  return evaluator.InstantiateValue(MakeValue(EvaluableType::GAME_DATA, fetcher.Numbers, {first, count}));
}

}  // namespace

// Finds the quantity whose increase `type` measures, or nothing if it isn't a twin. The offsets
// are the only link: with an offset of 2, the twin of a type numbered 40 would be 42.
std::optional<GameDataType> BaseQuantityOf(GameDataType type) {
  for (const Quantity& plain : Quantities()) {
    const std::int32_t distance = static_cast<std::int32_t>(type) - static_cast<std::int32_t>(plain.Type);
    // An offset of 0 means that there is no twin. Without the first condition, such a quantity
    // would match at distance 0 and become its own base.
    if (plain.TwinOffset != 0 && plain.TwinOffset == distance) return plain.Type;
  }
  return {};
}

// Judges a twin by its base, even if the twin has an entry of its own. Returns false for unknown
// types.
bool CountsActions(GameDataType type) {
  const Quantity* plain = FindQuantity(BaseQuantityOf(type).value_or(type));
  return plain && plain->Action;
}

// A twin without an entry gets the parameters and result type of its base. An unknown type doesn't
// throw here but counts as a LONG without parameters; the error comes when it is read.
Signature SignatureOf(GameDataType type) {
  const Quantity* quantity = FindQuantity(type);
  return quantity ? Signature{"", quantity->Parameters, quantity->Result} : Signature{"", "", ValueType::LONG};
}

// Returns the current value for plain types, and for twins the increase since the start: with 10
// stored and 12 now, the result is 2.
ScriptValue ReadQuantity(GameDataType type, const Arguments& parameters) {
  const Evaluator& evaluator = parameters.Context;
  // Evaluated before the type is examined, so an unsupported quantity throws with or without an
  // event.
  ScriptValue now = QuantityOf(type).Evaluate(parameters);
  // Outside an event there are no start values, so even a twin returns its full current value.
  if (!BaseQuantityOf(type) || !evaluator.HasEvent()) return now;
  // Twins have to be integers: std::get throws for a value of another type.
  return WrappedDifference(std::get<std::int64_t>(now),
                           ReadVariable(evaluator.Locals(), StartKey(type), std::int64_t{}));
}

// Does nothing if a start value exists, so running it again doesn't reset the progress. Plain
// types and scripts without an event store nothing.
void StoreStartCount(GameDataType type, const Arguments& parameters) {
  const Evaluator& evaluator = parameters.Context;
  if (!BaseQuantityOf(type) || !evaluator.HasEvent() || evaluator.Locals().Find(StartKey(type))) return;
  // Stores the full current value. ReadQuantity would be wrong here, as it already subtracts the
  // start.
  WriteVariable(evaluator.Locals(), StartKey(type), QuantityOf(type).Evaluate(parameters));
}

// Builds the node that a script would contain for this quantity, with `targetId` as its one
// parameter, and evaluates it. Progress therefore follows the same rules as in scripts. The node
// must be instantiated before its value is read.
std::int64_t ReadProgress(Evaluator& evaluator, std::int32_t targetType, std::int32_t targetId) {
  const NodePointer fetcher = MakeValue(EvaluableType::GAME_DATA, {targetType}, {MakeConstant(std::int64_t{targetId})});
  return evaluator.Get<std::int64_t>(*evaluator.InstantiateValue(fetcher));
}

// Takes the key from the first parameter and returns how far the count is above `initValue`: a
// count of 12 with an initial value of 10 gives 2.
std::int64_t GetValueWithKey(ActionTypes action, const Arguments& parameters, std::int64_t initValue) {
  return WrappedDifference(parameters.Context.Host().ActionCount(action, parameters.Id(0)), initValue);
}

// Passes -1 in place of a key, the same number that AddCountParameter uses. The two must agree, or
// a stored count and a later one would measure different things.
std::int64_t GetValueWithOutKey(ActionTypes action, ScriptHost& host, std::int64_t initValue) {
  return WrappedDifference(host.ActionCount(action, -1), initValue);
}

// Fixes the count for the key in the fetcher's first parameter, so it belongs with
// GetValueWithKey.
NodePointer CreateInstanceWithKey(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action) {
  return AddCountParameter(evaluator, fetcher, action, true);
}

// Fixes the count of the whole action, as GetValueWithOutKey reads it.
NodePointer CreateInstanceWithOutKey(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action) {
  return AddCountParameter(evaluator, fetcher, action, false);
}

}  // namespace talvora::GameEventSystem
