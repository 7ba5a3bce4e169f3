/*
 * Answers the reads that scripts make of the master tables. For each MasterDataType, SignatureOf
 * gives the parameters and result type, and ReadTable fetches the rows and turns them into a
 * ScriptValue of that type. Achievements have their own pairs of functions: ResultTypeOf goes with
 * ReadAchievement for single columns, and ResultTypeOfSelection with SelectAchievements for a
 * whole period. The two sides of each pair must agree, so a change to one usually needs a change
 * to the other. Nothing is stored here between calls.
 */
#include "client/scripts/values/TableReads.hpp"

#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/QuestTables.hpp"

namespace talvora::GameEventSystem {
namespace {

LongList ToLongs(const OrderedSet<std::int32_t>& ids) { return {ids.begin(), ids.end()}; }

// Works on its own copy of the ids and overwrites each with its value, so order and duplicates
// survive. With 7 costing 50 and 3 costing 20, the ids 7, 7, 3 become 50, 50, 20. One unknown id
// fails the whole read, and an empty list stays empty.
LongList LookUp(LongList ids, const OrderedMap<std::int32_t, std::int32_t>& column) {
  for (std::int64_t& id : ids) {
    const std::int32_t* value = column.Find(static_cast<std::int32_t>(id));
    if (!value) throw ScriptError("there is no item " + std::to_string(id));
    id = *value;
  }
  return ids;
}

ScriptValue ReadTutorial(MasterDataType read, std::int32_t id) {
  const auto row = QuestRows().GetTutorial(id);
  // Takes the type of the empty value from the signature, so a missing row still gives text for
  // TUTORIAL_SCRIPT and a number for the other three reads.
  if (!row) return EmptyValue(SignatureOf(read).Result);
  switch (read) {
    case MasterDataType::TUTORIAL_SCRIPT:
      return row->GetString();
    case MasterDataType::TUTORIAL_NPC:
      return std::int64_t{row->GetNPCId()};
    case MasterDataType::TUTORIAL_NPC_EMOTION:
      return std::int64_t{row->GetNPCEmotion()};
    // Stands for TUTORIAL_NPC_DIRECTION, because ReadTable passes only the four tutorial reads.
    default:
      return std::int64_t{row->GetNPCDirection()};
  }
}

std::int32_t GetNumber(const AchievementTables::Achievement& row, AchievementDataType column) {
  using enum AchievementDataType;
  // Holds the numeric columns only. Title and Desc are text, and ReadAchievement returns them
  // before it gets here. A new numeric column needs an entry in this list, or reading it throws.
  const std::pair<AchievementDataType, std::int32_t> numbers[] = {
      {Active, row.Active},
      {Type, static_cast<std::int32_t>(AchievementType{row.Type})},
      {SubType, static_cast<std::int32_t>(AchievementSubType{row.SubType})},
      {Group, row.Group},
      {LevelConditionMin, row.LevelConditionMin},
      {LevelConditionMax, row.LevelConditionMax},
      {Priority, row.Priority},
      {TargetType, row.TargetType},
      {TargetId, row.TargetId},
      {TargetValue, row.TargetValue},
      {Reward1_Type, row.Reward1_Type},
      {Reward1_Id, row.Reward1_Id},
      {Reward1_Count, row.Reward1_Count},
      {Reward2_Type, row.Reward2_Type},
      {Reward2_Id, row.Reward2_Id},
      {Reward2_Count, row.Reward2_Count},
  };
  for (const auto& [each, number] : numbers)
    if (each == column) return number;
  ThrowNotSupported("that column of an achievement");
}

}  // namespace

std::span<const Signature> TableReadSignatures() {
  using enum ValueType;
  // The position of an entry is its MasterDataType value, so an entry inserted in the middle would
  // shift all later ones. The unsupported reads keep their entries for the same reason. In the
  // parameter string, ReadTable fetches an l with Id and an L with Longs.
  static constexpr Signature signatures[] = {
      {"ItemsInLevelRange", "ll", LONG_ARRAY},
      {"ItemsInGroup", "l", LONG_ARRAY},
      {"ItemPrices", "L", LONG_ARRAY},
      {"ItemExps", "L", LONG_ARRAY},
      {"RequestLines", "l", STRING_ARRAY},
      {"ThanksLines", "l", STRING_ARRAY},
      {"WantedGroups", "", LONG_ARRAY},
      {"WantedGroupWeights", "", LONG_ARRAY},
      {"RewardBoxes", "", LONG_ARRAY},
      {"RewardBoxWeights", "", LONG_ARRAY},
      {"RewardBoxAmount", "", LONG},
      {"BoxDrops", "", LONG_ARRAY},
      {"DropGems", "", LONG_ARRAY},
      {"DropGold", "", LONG_ARRAY},
      {"DropLightning", "", LONG_ARRAY},
      {"DropItems", "", LONG_ARRAY},
      {"DropItemAmounts", "", LONG_ARRAY},
      {"DropPiggies", "", LONG_ARRAY},
      {"DropPiggyAmounts", "", LONG_ARRAY},
      {"DropBirds", "", LONG_ARRAY},
      {"DropBirdAmounts", "", LONG_ARRAY},
      {"DropExp", "", LONG_ARRAY},
      {"ValidIds", "L", LONG_ARRAY},
      {"QuestItems", "", LONG_ARRAY},
      {"LineText", "l", STRING},
      {"LineSpeaker", "l", LONG},
      {"LineFace", "l", LONG},
      {"LineSide", "l", LONG},
      {"HomeMap", "", LONG},
  };
  return signatures;
}

Signature SignatureOf(MasterDataType read) {
  const auto index = static_cast<std::size_t>(read);
  // A negative value turns into a huge index in the cast, so this one comparison catches values on
  // both sides of the table. ReadTable throws for such a value.
  return index < TableReadSignatures().size() ? TableReadSignatures()[index] : Signature{"", "", ValueType::LONG_ARRAY};
}

ScriptValue ReadTable(MasterDataType read, const Arguments& arguments) {
  using enum MasterDataType;
  switch (read) {
    case ITEMS_IN_LEVEL_RANGE: {
      const std::int32_t lowest = arguments.Id(0);
      return ToLongs(ItemRows().GetItemsInLevelRange(lowest, arguments.Id(1)));
    }
    case ITEMS_IN_GROUP: {
      const auto& items = ItemRows().GetItemsInGroup(ItemGroupKind{arguments.Id(0)});
      // An empty result counts as an unknown group and is an error here, whereas an empty level
      // range simply gives an empty list.
      if (items.Empty()) throw ScriptError("there is no such group of items");
      return ToLongs(items);
    }
    case ITEM_PRICES:
      return LookUp(arguments.Longs(0), ItemRows().GetItemPrices());
    case ITEM_EXPS:
      return LookUp(arguments.Longs(0), ItemRows().GetItemExps());
    case NPC_QUEST_START_DIALOGUE:
    case NPC_QUEST_END_DIALOGUE: {
      const auto npc = DungeonRows().GetNpc(arguments.Id(0));
      if (!npc) throw ScriptError("there is no such character");
      return read == NPC_QUEST_START_DIALOGUE ? npc->GetQuestRequestScripts() : npc->GetQuestCompleteScripts();
    }
    case REMOVE_INVALID_IDS: {
      LongList ids = arguments.Longs(0);
      // Drops only the value -1 and keeps the order of the rest: 5, -1, 8 becomes 5, 8, while a 0
      // would stay.
      std::erase(ids, -1);
      return ids;
    }
    case QUEST_ITEMS:
      return ToLongs(ItemRows().GetQuestItems());
    case TUTORIAL_SCRIPT:
    case TUTORIAL_NPC:
    case TUTORIAL_NPC_EMOTION:
    case TUTORIAL_NPC_DIRECTION:
      return ReadTutorial(read, arguments.Id(0));
    case MY_VILLAGE_MAP_ID:
      return std::int64_t{MapRows().GetMapMyVillageId()};
    default:
      // Reached by the unsupported reads 6 to 21 and by numbers outside the enum. The message
      // contains the number, so that the failing script can be found.
      ThrowNotSupported("table read " + std::to_string(static_cast<std::int32_t>(read)));
  }
}

ValueType ResultTypeOf(AchievementDataType column) {
  // Must name the same text columns that ReadAchievement returns as strings.
  return column == AchievementDataType::Title || column == AchievementDataType::Desc ? ValueType::STRING
                                                                                     : ValueType::LONG;
}

ScriptValue ReadAchievement(AchievementDataType column, std::int32_t achievementId, ValueType wanted) {
  const auto row = AchievementRows().GetAchievementData(achievementId);
  // The wanted type matters only if the row is missing. Anything but STRING becomes LONG, so the
  // result is then zero or an empty string, but not an empty list.
  if (!row) return EmptyValue(wanted == ValueType::STRING ? wanted : ValueType::LONG);
  if (column == AchievementDataType::Title) return row->Title;
  if (column == AchievementDataType::Desc) return row->Desc;
  return std::int64_t{GetNumber(*row, column)};
}

ValueType ResultTypeOfSelection(std::int32_t period) {
  const AchievementType type{period};
  // Accepts Daily up to, but not including, Max. A period within this range that has no case in
  // SelectAchievements passes here and throws there.
  if (type < AchievementType::Daily || type >= AchievementType::Max) ThrowNotSupported("that period");
  return ValueType::LONG_ARRAY;
}

LongList SelectAchievements(std::int32_t period, Random& dice) {
  switch (AchievementType{period}) {
    case AchievementType::Daily:
      return AchievementRows().GetDailyAchievementDataWithConditions(dice);
    case AchievementType::Weekly:
      return AchievementRows().GetWeeklyAchievementDataWithConditions(dice);
    case AchievementType::Permanently:
      // Takes no dice, so this selection uses up no random numbers, unlike the daily and weekly
      // ones.
      return AchievementRows().GetPermanentlyAchievementDataWithConditions();
    default:
      ThrowNotSupported("a selection for that period");
  }
}

}  // namespace talvora::GameEventSystem
