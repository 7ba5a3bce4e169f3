#include "client/scripts/values/Quantities.hpp"

#include <algorithm>
#include <chrono>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/scripts/ScriptStage.hpp"
#include "engine/scene/Action.hpp"

namespace talvora::GameEventSystem {
namespace {

// Where the action history holds a quantity.
struct CountedAction {
  GameDataType Type;
  ActionTypes Action;
  bool HasKey = false;  // the first parameter is the key
};

const CountedAction* FindCountedAction(GameDataType type) {
  using enum GameDataType;
  static constexpr CountedAction actions[] = {
      {GOLD_ACQUIRED, ActionTypes::MONEY_ACQUIRED, true},
      {MONSTERS_BATTLE_COUNT, ActionTypes::BATTLE},
      {MONSTER_BATTLE_COUNT, ActionTypes::BATTLE, true},
      {MONSTER_GROUPS_BATTLE_COUNT, ActionTypes::BATTLE_MONSTER_GROUP},
      {MONSTER_GROUP_BATTLE_COUNT, ActionTypes::BATTLE_MONSTER_GROUP, true},
      {NUMBER_OF_CARTS, ActionTypes::CartCount_All},
      {ITEMCOUNT_GROUPID, ActionTypes::ItemCount_GroupId, true},
      {ITEMCOUNT_GRADE, ActionTypes::ItemCount_Grade, true},
      {BIRDCOUNT_UNITID, ActionTypes::BirdCount_UnitId, true},
      {BIRDCOUNT_ALL, ActionTypes::BirdCount_All},
      {BIRDLEVELUPCOUNT_ALL, ActionTypes::BirdLevelUpCount_All},
      {BIRDSKILLUPCOUNT_ALL, ActionTypes::BirdSkillUpCount_All},
      {BABYPIGGYGETCOUNT_FROMWORLD, ActionTypes::BabyPiggyGetCount_FromWorld},
      {PIGGYCOUNT_FROMCAMP_ALL, ActionTypes::PiggyCount_FromCamp_All},
      {PIGGYCOUNT_FROMCAMP_PIGGYID, ActionTypes::PiggyCount_FromCamp_PiggyId, true},
      {PIGGYLEVELUPCOUNT_ALL, ActionTypes::PiggyLevelUpCount_All},
      {QUESTCOMPLETECOUNT_VILLAGE, ActionTypes::QuestCompleteCount_Village},
      {QUESTCOMPLETECOUNT_WORLD, ActionTypes::QuestCompleteCount_World},
      {MONSTERGROUPKILLCOUNT_ALL, ActionTypes::MonsterGroupKillCount_All},
      {MONSTERGROUPKILLCOUNT_GROUPID, ActionTypes::MonsterGroupKillCount_GroupId, true},
      {DUNGEONENTERCOUNT, ActionTypes::DungeonEnterCount},
      {MONSTERKILLCOUNT_DUNGEONID, ActionTypes::MonsterKillCount_DungeonId, true},
      {MONSTERKILLCOUNT_ALL, ActionTypes::MonsterKillCount_All},
      {BUILDINGACTIVATION_BUILDINGID, ActionTypes::BuildingActivation_BuildingId, true},
      {BUILDINGUPGRADECOUNT_BUILDINGID, ActionTypes::BuildingUpgradeCount_BuildingId, true},
      {BUILDINGUPGRADECOUNT_ALL, ActionTypes::BuildingUpgradeCount_All},
      {FACTORYSLOTADDCOUNT_ALL, ActionTypes::FactorySlotAddCount_All},
      {CARTCOUNT_ALL, ActionTypes::CartCount_All},
      {CARTMAXLEVEL_CARTTYPE, ActionTypes::CartMaxLevel_By_CartType, true},
      {CARTUPGRADECOUNT_ALL, ActionTypes::CartUpgradeCount_All},
      {GOLD_GAIN_FROMSTAND, ActionTypes::Gold_Gain_FromStand},
      {SELLCOUNT_MYPRODUCT, ActionTypes::SellCount_MyProduct},
      {GOLD_GAIN_FROMTRADEMARKET, ActionTypes::Gold_Gain_FromTradeMarket},
      {BUYCOUNT_OTHERUSERPRODUCT, ActionTypes::BuyCount_OtherUserProduct},
      {GOLD_SPEND_OTHERUSERPRODUCT, ActionTypes::Gold_Spend_OtherUserProduct},
      {GEMSENDCOUNT, ActionTypes::GemSendCount},
      {FRIENDSHIPPOINTGAINCOUNT, ActionTypes::FriendshipPointGainCount},
      {VILLAGEVISITCOUNT_OTHERUSER, ActionTypes::VillageVisitCount_OtherUser},
      {WORLDVISITCHECK_WORLDID, ActionTypes::WorldVisitCheck_WorldID, true},
      {BUSHREMOVECOUNT, ActionTypes::BushRemoveCount},
      {CLOUDREMOVECOUNT, ActionTypes::CloudRemoveCount},
      {RANDOMBOXCOUNT_FROMWORLD, ActionTypes::RandomBoxCount_FromWorld},
      {CLEARCHECK_ALLMISSIONONLIST, ActionTypes::ClearCheck_AllMissionOnList},
      {CLEARCHECK_MISSIONID, ActionTypes::ClearCheck_MissionId, true},
      {CLEARCHECK_WEEKLYATTENDANCE, ActionTypes::ClearCheck_WeeklyAttendance},
      {ATTENDANCECOMBOMAXCOUNT, ActionTypes::AttendanceComboMaxCount},
      {STARALTARREWARDGETCOUNT, ActionTypes::StarAltarRewardGetCount},
      {FRIENDCOUNT, ActionTypes::FriendCount_All},
      {PIGGYMOBILIZEUSECOUNT, ActionTypes::PiggyMobilizeUseCount},
      {PIGGYWHISTLEUSECOUNT, ActionTypes::PiggyWhistleUseCount},
      {AUTOPLAYUSECOUNT, ActionTypes::AutoPlayUseCount},
      {RESOURCECOLLECTCOUNT_ITEMID, ActionTypes::COLLECT, true},
      {MONSTERGROUPKILLCOUNT_GROUPTYPE, ActionTypes::MonsterGroupKillCount_GroupType, true},
      {ACHIEVEMENTCLEARCOUNT_TYPE, ActionTypes::AchievementClearCount_Type, true},
      {PIGGYCAPTURECOUNT, ActionTypes::PiggyCaptureCount},
  };
  const auto found = std::ranges::find(actions, type, &CountedAction::Type);
  return found == std::end(actions) ? nullptr : found;
}

std::string StartKey(GameDataType type) { return "init_" + std::to_string(static_cast<std::int32_t>(type)); }

// The inventory that the first parameter names, if it is among those that this quantity knows.
ScriptInventory InventoryAmong(const Arguments& parameters, std::initializer_list<ScriptInventory> known) {
  const ScriptInventory inventory{parameters.Id(0)};
  if (std::ranges::count(known, inventory) == 0) NotSupported("that inventory for this quantity");
  return inventory;
}

std::int64_t HeldIn(ScriptHost& host, ScriptInventory inventory, std::int32_t id) {
  if (inventory == ScriptInventory::GrowPiggies) return host.GrowingPiggies();
  return host.Held(inventory == ScriptInventory::AllItems ? ScriptInventory::Items : inventory, id);
}

ScriptHost::Counts CargoOf(const Arguments& parameters, ScriptInventory inventory) {
  const auto cartId = static_cast<std::int16_t>(parameters.Id(1));
  return parameters.In.Host().Cargo(cartId,
                                    inventory == ScriptInventory::AllItems ? ScriptInventory::Items : inventory);
}

std::int32_t HighestLevel(const std::vector<ScriptHost::Building>& buildings, std::int32_t buildingId) {
  std::int32_t highest = 0;
  for (const ScriptHost::Building& building : buildings)
    if (building.BuildingId == buildingId) highest = std::max(highest, building.Level);
  return highest;
}

std::int64_t CountBuildings(ScriptHost& host, GameDataType type, std::int32_t wanted) {
  using Row = BuildingRow;
  return std::ranges::count_if(host.Buildings(), [&](const ScriptHost::Building& building) {
    if (type == GameDataType::BUILDINGCOUNT_BUILDINGID) return building.BuildingId == wanted;
    const auto row = BuildingRows().GetBuildingData(building.BuildingId);
    if (type == GameDataType::BUILDINGCOUNT_TYPE) return row && row->Type == BuildingType{wanted};
    return row && row->Inventory == Row::InventoryType{wanted} && building.IsSettled;
  });
}

std::vector<std::int32_t> CartLevels(ScriptHost& host, std::int32_t cartType) {
  std::vector<std::int32_t> levels;
  for (const std::int32_t model : host.CartModels()) {
    const auto row = CartRows().GetCart(model);
    if (row && row->CartType == CartType{cartType}) levels.push_back(row->CartLevel);
  }
  return levels;
}

// When the game's day began, or its week.
std::int64_t StartOfPeriod(ScriptHost& host, bool isWeek) {
  using namespace std::chrono;
  const auto now = static_cast<std::uint64_t>(host.UnixMilliseconds() / 1000);
  sys_days day = floor<days>(Timer::ConvertUnixTimeToLocalDateTime(now));
  if (isWeek) day -= weekday(day) - Monday;
  return static_cast<std::int64_t>(Timer::ConvertLocalDateTimeToUnixTime(day));
}

// A whole number as it is now, before any start is taken off.
std::int64_t PresentCount(GameDataType asked, const Arguments& parameters) {
  using enum GameDataType;
  using enum ScriptInventory;
  ScriptHost& host = parameters.In.Host();
  // The plain kind reads the history, but this one the carts themselves.
  if (asked == CARTMAXLEVEL_CARTTYPE_SINCE_QUEST_START) {
    const std::vector<std::int32_t> levels = CartLevels(host, parameters.Id(0));
    return levels.empty() ? 1 : std::ranges::max(levels);
  }
  if (asked == QUEST_COMPLETION_COUNT_SINCE_QUEST_START || asked == QUEST_ABANDON_COUNT_SINCE_QUEST_START) return 0;

  const GameDataType type = CounterpartOf(asked).value_or(asked);
  if (const CountedAction* counted = FindCountedAction(type))
    return counted->HasKey ? GetValueWithKey(counted->Action, parameters) : GetValueWithOutKey(counted->Action, host);
  switch (type) {
    case CURRENT_TIME:
      return host.UnixMilliseconds() / 1000;
    case CURRENT_TIME_IN_MILLISECOND:
      return host.UnixMilliseconds();
    case CURRENT_DATE:
    case STARTTIME_OF_WEEK:
      return StartOfPeriod(host, type == STARTTIME_OF_WEEK);
    case GOLD:
      return host.Goods(Currency{parameters.Id(0)});
    case EXP:
      return host.Goods(Currency::Exp);
    case LEVEL:
    case PLAYERLEVEL:
      return host.Level();
    case CHATCOUNT:
      return host.ChatCount();
    case CURRENT_MAP_ID:
      return host.CurrentMapId();
    case CURRENT_CART_ID:
      return host.CurrentCartId();
    case NUMBER_OF_ITEMS_IN_INVENTORY: {
      const auto inventory = InventoryAmong(parameters, {Materials, Products, Items, Piggies, Birds, GrowPiggies});
      return HeldIn(host, inventory, inventory == GrowPiggies ? 0 : parameters.Id(1));
    }
    case INVENTORY_CAPACITY:
      return host.Capacity(InventoryAmong(parameters, {Materials, Products, Piggies, Birds}));
    case ACQUIRED_COUNT:
      InventoryAmong(parameters, {Materials, Products, Items});
      return host.ActionCount(ActionTypes::ITEM_ACQUIRED, parameters.Id(1));
    case NUMBER_OF_ITEMS_IN_CART:
      return CargoOf(parameters,
                     InventoryAmong(parameters, {Materials, Products, Items, Piggies, Birds}))[parameters.Id(2)];
    case BIRDLEVEL_UNITID:
      return host.BirdLevel(parameters.Id(0));
    case BIRDSKILLLEVEL_UNITID:
      return host.BirdSkillLevel(parameters.Id(0));
    case PIGGYLEVEL_PIGGYID:
      return host.PiggyLevel(parameters.Id(0));
    case BUILDING_UPGRADE_LEVEL:
    case BUILDINGHIGHESTLEVEL_BUILDINGID:
      return HighestLevel(host.Buildings(), parameters.Id(0));
    case BUILDINGCOUNT_BUILDINGID:
    case BUILDINGCOUNT_TYPE:
    case BUILDINGCOUNT_INVENTORY:
      return CountBuildings(host, type, parameters.Id(0));
    case CARTCOUNT_CARTTYPE:
      return std::ssize(CartLevels(host, parameters.Id(0)));
    default:
      NotSupported("quantity " + std::to_string(static_cast<std::int32_t>(asked)));
  }
}

LongList CraftableItems(ScriptHost& host) {
  using Factory = BuildingRow::FactoryIdType;
  using Group = ItemGroupKind;
  constexpr std::pair<Factory, Group> Factories[] = {
      {Factory::Lumbermill, Group::WoodWork}, {Factory::Workshop, Group::Jewelry}, {Factory::Kitchen, Group::Food},
      {Factory::Craftshop, Group::Wool},      {Factory::Forge, Group::Tool},       {Factory::Lab, Group::Chemicals}};
  const auto buildings = host.Buildings();
  OrderedSet<std::int32_t> items;
  for (const auto& [factory, group] : Factories) {
    const std::int32_t level = HighestLevel(buildings, static_cast<std::int32_t>(factory));
    items.Add(ItemRows().GetCraftableItems(group, 0, host.Level(), 0, level));
  }
  return {items.begin(), items.end()};
}

LongList GatherableItems(ScriptHost& host) {
  constexpr std::int32_t FirstGathered = 10000, LastGathered = 10005;
  LongList items;
  for (std::int32_t id = FirstGathered; id <= LastGathered; ++id) {
    const auto row = ItemRows().GetItem(id);
    if (row && row->RequiredPlayerLevel <= host.Level()) items.push_back(id);
  }
  return items;
}

LongList IdsHeld(ScriptHost& host, ScriptInventory inventory) {
  using enum ScriptInventory;
  if (inventory == GrowPiggies) return {host.GrowingPiggies()};
  LongList ids;
  for (const ScriptInventory each :
       inventory == AllItems ? std::vector{Materials, Products, Items} : std::vector{inventory})
    for (const std::int32_t id : host.HeldIds(each)) ids.push_back(id);
  return ids;
}

template <class Count>
LongList CountOfEach(LongList ids, Count count) {
  for (std::int64_t& id : ids) id = count(static_cast<std::int32_t>(id));
  return ids;
}

LongList AcquiredCounts(const Arguments& parameters, bool isSinceStart) {
  InventoryAmong(parameters, {ScriptInventory::Materials, ScriptInventory::Products, ScriptInventory::Items});
  // The plain kind has its ids third, and leaves the second parameter alone.
  LongList counts = CountOfEach(parameters.Longs(isSinceStart ? 1 : 2), [&](std::int32_t id) {
    return parameters.In.Host().ActionCount(ActionTypes::ITEM_ACQUIRED, id);
  });
  if (!isSinceStart) return counts;
  const LongList starts = parameters.Longs(2);
  if (starts.size() < counts.size()) throw ScriptError("fewer starting counts than items");
  std::transform(counts.begin(), counts.end(), starts.begin(), counts.begin(), WrappedDifference);
  return counts;
}

LongList PresentList(GameDataType type, const Arguments& parameters) {
  using enum GameDataType;
  using enum ScriptInventory;
  ScriptHost& host = parameters.In.Host();
  const auto anyInventory = [&] {
    return InventoryAmong(parameters, {Materials, Products, Items, AllItems, Piggies, Birds, GrowPiggies});
  };
  switch (type) {
    case EVENT_IDS_OF_TYPE:
      return host.Events().GetEventIDsByType(EventTypes{parameters.Id(0)});
    case EVENT_IDS:
      return host.Events().GetEventIDs();
    case CRAFTABLE_ITEMS:
      return CraftableItems(host);
    case GATHERABLE_ITEMS:
      return GatherableItems(host);
    case IDS_IN_INVENTORY:
      return IdsHeld(host, anyInventory());
    case NUMBERS_OF_ITEMS_IN_INVENTORY: {
      const ScriptInventory inventory = anyInventory();
      return CountOfEach(parameters.Longs(1), [&](std::int32_t id) { return HeldIn(host, inventory, id); });
    }
    case IDS_IN_CART: {
      LongList ids;
      for (const auto& [id, count] : CargoOf(parameters, InventoryAmong(parameters, {Materials, Piggies, Birds})))
        ids.push_back(id);
      return ids;
    }
    case NUMBERS_OF_ITEMS_IN_CART: {
      auto cargo =
          CargoOf(parameters, InventoryAmong(parameters, {Materials, Products, Items, AllItems, Piggies, Birds}));
      return CountOfEach(parameters.Longs(2), [&](std::int32_t id) { return cargo[id]; });
    }
    default:
      return AcquiredCounts(parameters, type == ACQUIRED_COUNTS_SINCE_QUEST_START);
  }
}

NodePointer WithCountAsParameter(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action, bool hasKey) {
  const NodePointer first = evaluator.InstantiateValue(Share(Arguments(evaluator, fetcher)[0]));
  const auto key = hasKey ? static_cast<std::int32_t>(evaluator.Get<std::int64_t>(*first)) : -1;
  const NodePointer count = MakeConstant(evaluator.Host().ActionCount(action, key));
  return evaluator.InstantiateValue(MakeValue(EvaluableType::GAME_DATA, fetcher.Numbers, {first, count}));
}

}  // namespace

std::optional<GameDataType> CounterpartOf(GameDataType type) {
  using enum GameDataType;
  const auto number = static_cast<std::int32_t>(type);
  const auto before = [number] { return GameDataType{number - 1}; };
  // From here to there they follow their counterparts one by one.
  if (type > NUMBER_OF_CARTS && type < STARTTIME_OF_WEEK && number % 2 == 0) return before();
  switch (type) {
    case GOLD_DELTA_SINCE_QUEST_START:
      return GOLD;
    case GOLD_ACQUIRED_SINCE_QUEST_START:
      return GOLD_ACQUIRED;
    case EXP_ACQUIRED_SINCE_QUEST_START:
    case LEVEL_ACQUIRED_SINCE_QUEST_START:
    case QUEST_COMPLETION_COUNT_SINCE_QUEST_START:
    case QUEST_ABANDON_COUNT_SINCE_QUEST_START:
    case MONSTERS_BATTLE_COUNT_SINCE_QUEST_START:
    case MONSTER_BATTLE_COUNT_SINCE_QUEST_START:
    case MONSTER_GROUPS_BATTLE_COUNT_SINCE_QUEST_START:
    case MONSTER_GROUP_BATTLE_COUNT_SINCE_QUEST_START:
    case ACQUIRED_COUNT_SINCE_QUEST_START:
    case BUILDINGHIGHESTLEVEL_BUILDINGID_SINCE_QUEST_START:
    case ACHIEVEMENTCLEARCOUNT_TYPE_SINCE_QUEST_START:
    case PIGGYCAPTURECOUNT_SINCE_QUEST_START:
      return before();
    default:
      return {};
  }
}

bool IsDeed(GameDataType type) { return FindCountedAction(CounterpartOf(type).value_or(type)) != nullptr; }

Signature SignatureOf(GameDataType type) {
  using enum GameDataType;
  const GameDataType plain = CounterpartOf(type).value_or(type);
  switch (plain) {
    case EVENT_IDS:
    case CRAFTABLE_ITEMS:
    case GATHERABLE_ITEMS:
      return {"", "", ValueType::LONG_ARRAY};
    case EVENT_IDS_OF_TYPE:
    case IDS_IN_INVENTORY:
      return {"", "l", ValueType::LONG_ARRAY};
    case NUMBERS_OF_ITEMS_IN_INVENTORY:
      return {"", "lL", ValueType::LONG_ARRAY};
    case ACQUIRED_COUNTS:
      return {"", "l?L", ValueType::LONG_ARRAY};
    case ACQUIRED_COUNTS_SINCE_QUEST_START:
      return {"", "lLL", ValueType::LONG_ARRAY};
    case IDS_IN_CART:
      return {"", "ll", ValueType::LONG_ARRAY};
    case NUMBERS_OF_ITEMS_IN_CART:
      return {"", "llL", ValueType::LONG_ARRAY};
    case CURRENTLY_VISITING_FRIEND:
    case CART_IN_SIGHT:
      return {"", "", ValueType::BOOLEAN};
    case DRIVER_SKILL_REMAIN_COOL_TIME:
      return {"", "", ValueType::DOUBLE};
    case NUMBER_OF_ITEMS_IN_CART:
      return {"", "lll", ValueType::LONG};
    case NUMBER_OF_ITEMS_IN_INVENTORY:
    case ACQUIRED_COUNT:
      return {"", "ll", ValueType::LONG};
    case GOLD:
    case INVENTORY_CAPACITY:
    case BIRDLEVEL_UNITID:
    case BIRDSKILLLEVEL_UNITID:
    case PIGGYLEVEL_PIGGYID:
    case BUILDING_UPGRADE_LEVEL:
    case BUILDINGHIGHESTLEVEL_BUILDINGID:
    case BUILDINGCOUNT_BUILDINGID:
    case BUILDINGCOUNT_TYPE:
    case BUILDINGCOUNT_INVENTORY:
    case CARTCOUNT_CARTTYPE:
      return {"", "l", ValueType::LONG};
    default: {
      const CountedAction* counted = FindCountedAction(plain);
      return {"", counted && counted->HasKey ? "l" : "", ValueType::LONG};
    }
  }
}

ScriptValue ReadQuantity(GameDataType type, const Arguments& parameters) {
  Evaluator& evaluator = parameters.In;
  ScriptHost& host = evaluator.Host();
  if (type == GameDataType::CURRENTLY_VISITING_FRIEND) return host.IsVisitingFriend();
  if (type == GameDataType::CART_IN_SIGHT) return !host.Stage() || !host.Stage()->IsUiActive("UICartDirection");
  if (type == GameDataType::DRIVER_SKILL_REMAIN_COOL_TIME) return host.DriverSkillCooldown();
  if (SignatureOf(type).Result == ValueType::LONG_ARRAY) return PresentList(type, parameters);

  const std::int64_t count = PresentCount(type, parameters);
  if (!CounterpartOf(type) || !evaluator.HasEvent()) return count;
  return WrappedDifference(count, ReadVariable(evaluator.Locals(), StartKey(type), std::int64_t{}));
}

void TakeStart(GameDataType type, const Arguments& parameters) {
  Evaluator& evaluator = parameters.In;
  if (!CounterpartOf(type) || !evaluator.HasEvent() || evaluator.Locals().Find(StartKey(type))) return;
  WriteVariable(evaluator.Locals(), StartKey(type), PresentCount(type, parameters));
}

std::int64_t ReadProgress(Evaluator& evaluator, std::int32_t targetType, std::int32_t targetId) {
  const NodePointer fetcher = MakeValue(EvaluableType::GAME_DATA, {targetType}, {MakeConstant(std::int64_t{targetId})});
  return evaluator.Get<std::int64_t>(*evaluator.InstantiateValue(fetcher));
}

std::int64_t GetValueWithKey(ActionTypes action, const Arguments& parameters, std::int64_t initValue) {
  return WrappedDifference(parameters.In.Host().ActionCount(action, parameters.Id(0)), initValue);
}

std::int64_t GetValueWithOutKey(ActionTypes action, ScriptHost& host, std::int64_t initValue) {
  return WrappedDifference(host.ActionCount(action, -1), initValue);
}

NodePointer CreateInstanceWithKey(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action) {
  return WithCountAsParameter(evaluator, fetcher, action, true);
}

NodePointer CreateInstanceWithOutKey(Evaluator& evaluator, const ScriptNode& fetcher, ActionTypes action) {
  return WithCountAsParameter(evaluator, fetcher, action, false);
}

}  // namespace talvora::GameEventSystem
