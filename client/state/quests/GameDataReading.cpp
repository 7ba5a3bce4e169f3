/*
 * Reads the present count for a kind of game data, for scripts as well as for mission targets.
 * ReadGameData() first replaces a kind that counts since the start of a quest with its plain
 * counterpart. It then takes the number from the history of counted actions if the kind has one
 * there, and otherwise from the current state through ReadState(). An empty result means that the
 * kind can't be read or lacks a parameter, while 0 is a real count.
 */
#include "client/state/quests/GameDataReading.hpp"

#include "client/state/GameData.hpp"
#include "client/state/rules/CountedActions.hpp"

namespace talvora {
namespace {

using enum GameDataType;
using ActionTypes = GameEventSystem::ActionTypes;

// As scripts name the inventories.
enum class ScriptInventory : std::int64_t {
  // Scripts pass these numbers as parameters, so the values must stay as they are. A script can
  // also pass a number that isn't listed, which is why the switches below need a default.
  Materials = 0,
  Products = 1,
  Items = 2,
  AllItems = 3,
  Piggies = 4,
  Birds = 5,
  GrowPiggies = 6
};

// For the three item inventories the id alone decides the count. GrowPiggies ignores the id, but
// the reading still needs that parameter. AllItems gives nothing.
std::optional<std::int64_t> HeldIn(GameData& data, ScriptInventory inventory, std::int32_t id) {
  switch (inventory) {
    case ScriptInventory::Materials:
    case ScriptInventory::Products:
    case ScriptInventory::Items:
      return data.GetItemManager().GetItemCount(id);
    case ScriptInventory::Piggies:
      return data.GetPiggyManager().GetPiggyCount(id);
    case ScriptInventory::Birds:
      return data.GetUnitManager().GetUnitCount(id);
    case ScriptInventory::GrowPiggies:
      return data.GetPiggyManager().GetGrowPiggyCount();
    default:
      return {};
  }
}

// Returns the capacity, not the number held. Items, AllItems and GrowPiggies have none here and
// give nothing.
std::optional<std::int64_t> SizeOf(GameData& data, ScriptInventory inventory) {
  switch (inventory) {
    case ScriptInventory::Materials:
      return data.GetItemManager().GetMaterialItemInventorySize();
    case ScriptInventory::Products:
      return data.GetItemManager().GetProductItemInventorySize();
    case ScriptInventory::Piggies:
      return data.GetPiggyManager().GetPiggyTotalInventorySize();
    case ScriptInventory::Birds:
      return data.GetUnitManager().GetUnitInventorySize();
    default:
      return {};
  }
}

// A cart that isn't found counts as empty and gives 0, whereas an inventory that can't be read
// from a cart gives nothing.
std::optional<std::int64_t> LoadedIn(GameData& data, ScriptInventory inventory, std::int16_t cartId, std::int32_t id) {
  const auto* cart = data.GetCart(cartId);
  switch (inventory) {
    case ScriptInventory::Materials:
    case ScriptInventory::Products:
    case ScriptInventory::Items:
      return cart ? cart->GetLoadedItemCount(id) : 0;
    case ScriptInventory::Piggies:
      return cart ? cart->GetLoadedPiggyCount(id) : 0;
    case ScriptInventory::Birds:
      return cart ? cart->GetLoadedUnitCount(id) : 0;
    default:
      return {};
  }
}

// As a rule a kind that counts since the start is numbered directly after its counterpart, so
// number n is read as n - 1. The two gold kinds are named one by one instead of relying on that
// rule.
GameDataType Counterpart(GameDataType type) {
  if (type == GOLD_DELTA_SINCE_QUEST_START) return GOLD;
  if (type == GOLD_ACQUIRED_SINCE_QUEST_START) return GOLD_ACQUIRED;
  // The history of cart levels begins later than the carts.
  if (type == CARTMAXLEVEL_CARTTYPE_SINCE_QUEST_START) return type;
  return IsSinceQuestStart(type) ? GameDataType{static_cast<std::int32_t>(type) - 1} : type;
}

// The parameters of a reading, as far as it has them.
class Parameters {
 public:
  // Keeps a view of the caller's values, which must outlive this object.
  explicit Parameters(std::span<const std::int64_t> values) : values_(values) {}
  // A missing parameter reads as 0 and is remembered, so the cases of ReadState() needn't check
  // each one. With a single value given, reading index 1 returns 0 and makes AreMissing() true.
  // Values are cut to 32 bits.
  std::int32_t operator[](std::size_t index) const {
    if (index < values_.size()) return static_cast<std::int32_t>(values_[index]);
    areMissing_ = true;
    return 0;
  }
  bool AreMissing() const { return areMissing_; }

 private:
  std::span<const std::int64_t> values_;
  // Mutable because reading a parameter is const but has to record that it was missing.
  mutable bool areMissing_ = false;
};

// A kind needs just the parameters that its case reads; surplus ones are ignored. Kinds without a
// case give nothing.
std::optional<std::int64_t> ReadState(GameData& data, GameDataType type, const Parameters& id) {
  switch (type) {
    case CURRENT_TIME:
      return Timer::GetUnixTime();
    case CURRENT_DATE:
      return Timer::GetDayStartUnixTime();
    // In milliseconds, while the Unix times above are in seconds.
    case CURRENT_TIME_IN_MILLISECOND:
      return Timer::GetUnixMillisecondsTime();
    case STARTTIME_OF_WEEK:
      return Timer::GetLocalDayStartOfWeekUnixTime(std::chrono::Monday);
    case GOLD:
      return data.PlayerData().GetGoods(Currency{id[0]});
    case EXP:
      return data.PlayerData().Exp();
    case LEVEL:
    case PLAYERLEVEL:
      return data.PlayerData().Level();
    case CHATCOUNT:
      return data.PlayerData().ChatCount;
    case CURRENT_MAP_ID:
      return data.GetMapInfoManager().GetCurrentMapId();
    case CURRENT_CART_ID:
      return data.GetMapInfoManager().GetCurrentCartId();
    case NUMBER_OF_ITEMS_IN_INVENTORY:
      return HeldIn(data, ScriptInventory{id[0]}, id[1]);
    case INVENTORY_CAPACITY:
      return SizeOf(data, ScriptInventory{id[0]});
    case ACQUIRED_COUNT:
      // Lets Materials, Products and Items through, numbers 0 to 2, and gives nothing from 3
      // upwards. The result counts what was acquired over time, not what is held now.
      if (ScriptInventory{id[0]} > ScriptInventory::Items) return {};
      return data.GetActionCount(ActionTypes::ITEM_ACQUIRED, id[1]);
    case NUMBER_OF_ITEMS_IN_CART:
      return LoadedIn(data, ScriptInventory{id[0]}, static_cast<std::int16_t>(id[1]), id[2]);
    // A bird that isn't found reads as level 1, not as nothing. The skill level and the piggy
    // level below do the same.
    case BIRDLEVEL_UNITID: {
      const auto* unit = data.GetUnitManager().GetUnit(id[0]);
      return unit ? unit->GetLevel() : 1;
    }
    case BIRDSKILLLEVEL_UNITID: {
      const auto* unit = data.GetUnitManager().GetUnit(id[0]);
      return unit ? unit->GetDriverSkillLevel() : 1;
    }
    case PIGGYLEVEL_PIGGYID: {
      const auto* piggy = data.GetPiggyManager().GetPiggy(id[0]);
      return piggy ? piggy->GetLevel() : 1;
    }
    case BUILDING_UPGRADE_LEVEL:
    case BUILDINGHIGHESTLEVEL_BUILDINGID:
      return data.GetMaxBuildingLevelByID(id[0]);
    case BUILDINGCOUNT_BUILDINGID:
      return data.GetBuildingCompleteCount(id[0]);
    case BUILDINGCOUNT_TYPE:
      return data.GetBuildingCountWithBuildingType(BuildingTables::Building::BuildingType{id[0]});
    case BUILDINGCOUNT_INVENTORY:
      return data.GetBuildingCountInventoryType(BuildingTables::Building::InventoryType{id[0]});
    case CARTCOUNT_CARTTYPE:
      return std::ssize(data.GetCartWithType(CartTables::Cart::Type{id[0]}));
    // Read under its own name, since Counterpart() leaves this kind unchanged. It gives the
    // present highest level.
    case CARTMAXLEVEL_CARTTYPE_SINCE_QUEST_START:
      return data.GetCartMaxLevelWithType(CartTables::Cart::Type{id[0]});
    default:
      return {};
  }
}

}  // namespace

// Inside the paired range an odd number is a plain count and the even number after it is the same
// count since the start. A new kind there must keep this pairing, because Counterpart() relies on
// it too.
bool IsSinceQuestStart(GameDataType type) {
  const auto number = static_cast<std::int32_t>(type);
  // From here to there they follow their counterparts one by one.
  if (type > NUMBER_OF_CARTS_ACQUIRED_SINCE_QUEST_START && type < STARTTIME_OF_WEEK) return number % 2 == 0;
  // Both ends of the range are excluded above and are decided here, together with the kinds
  // outside it. A new kind outside the range must be added to this list, or it is taken for a
  // plain count.
  switch (type) {
    case GOLD_DELTA_SINCE_QUEST_START:
    case GOLD_ACQUIRED_SINCE_QUEST_START:
    case EXP_ACQUIRED_SINCE_QUEST_START:
    case LEVEL_ACQUIRED_SINCE_QUEST_START:
    case QUEST_COMPLETION_COUNT_SINCE_QUEST_START:
    case QUEST_ABANDON_COUNT_SINCE_QUEST_START:
    case MONSTERS_BATTLE_COUNT_SINCE_QUEST_START:
    case MONSTER_BATTLE_COUNT_SINCE_QUEST_START:
    case MONSTER_GROUPS_BATTLE_COUNT_SINCE_QUEST_START:
    case MONSTER_GROUP_BATTLE_COUNT_SINCE_QUEST_START:
    case ACQUIRED_COUNT_SINCE_QUEST_START:
    case NUMBER_OF_CARTS_ACQUIRED_SINCE_QUEST_START:
    case BUILDINGHIGHESTLEVEL_BUILDINGID_SINCE_QUEST_START:
    case ACHIEVEMENTCLEARCOUNT_TYPE_SINCE_QUEST_START:
    case PIGGYCAPTURECOUNT_SINCE_QUEST_START:
      return true;
    default:
      return false;
  }
}

std::optional<std::int64_t> ReadGameData(GameDataType type, std::span<const std::int64_t> values) {
  // Answered with 0 before any parameter is looked at, so these two give a number even without
  // parameters.
  if (type == QUEST_COMPLETION_COUNT_SINCE_QUEST_START || type == QUEST_ABANDON_COUNT_SINCE_QUEST_START) return 0;
  type = Counterpart(type);

  GameData& data = GameData::Instance();
  const Parameters parameters(values);
  const CountedAction* counted = FindCountedAction(type);
  // An action without a key is counted under -1 and needs no parameter.
  const auto read = counted ? data.GetActionCount(counted->Action, counted->HasKey ? parameters[0] : -1)
                            : ReadState(data, type, parameters);
  // Must come after the reading, because a parameter is found missing only when it is read. The
  // count made with 0 in its place is dropped.
  return parameters.AreMissing() ? std::nullopt : read;
}

// A target has a single parameter, so a kind that needs two gives 0. NUMBER_OF_ITEMS_IN_INVENTORY,
// for example, needs an inventory and an id.
std::int64_t ReadGameData(std::int32_t targetType, std::int32_t targetId) {
  const std::int64_t parameters[] = {targetId};
  return ReadGameData(GameDataType{targetType}, parameters).value_or(0);
}

}  // namespace talvora
