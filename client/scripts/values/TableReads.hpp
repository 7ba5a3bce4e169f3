// Reads the master tables for scripts. ReadTable throws ScriptError if an item, group or character doesn't exist. A
// missing tutorial line has an empty value instead.
#pragma once

#include <span>

#include "client/scripts/Evaluator.hpp"

namespace talvora::GameEventSystem {

// Values from the master tables. Those from NPC_QUEST_ITEM_GROUP_TABLE to CONVERT_RANDOM_BOX_INDEX_TABLE_TO_EXP_TABLE
// aren't supported.
enum class MasterDataType : std::int32_t {
  ITEMS_IN_LEVEL_RANGE = 0,
  ITEMS_IN_GROUP = 1,
  ITEM_PRICES = 2,
  ITEM_EXPS = 3,
  NPC_QUEST_START_DIALOGUE = 4,
  NPC_QUEST_END_DIALOGUE = 5,
  NPC_QUEST_ITEM_GROUP_TABLE = 6,
  NPC_QUEST_ITEM_GROUP_WEIGHT_TABLE = 7,
  NPC_QUEST_REWARD_RANDOM_BOX_TABLE = 8,
  NPC_QUEST_REWARD_RANDOM_BOX_WEIGHT_TABLE = 9,
  NPC_QUEST_REWARD_RANDOM_BOX_AMOUNT = 10,
  OPENED_RANDOM_BOX_DROP_INDEX_TABLE = 11,
  CONVERT_RANDOM_BOX_INDEX_TABLE_TO_GEM_TABLE = 12,
  CONVERT_RANDOM_BOX_INDEX_TABLE_TO_GOLD_TABLE = 13,
  CONVERT_RANDOM_BOX_INDEX_TABLE_TO_LIGHTNING_TABLE = 14,
  CONVERT_RANDOM_BOX_INDEX_TABLE_TO_ITEM_TABLE = 15,
  CONVERT_RANDOM_BOX_INDEX_TABLE_TO_ITEM_AMOUNT_TABLE = 16,
  CONVERT_RANDOM_BOX_INDEX_TABLE_TO_PIGGY_TABLE = 17,
  CONVERT_RANDOM_BOX_INDEX_TABLE_TO_PIGGY_AMOUNT_TABLE = 18,
  CONVERT_RANDOM_BOX_INDEX_TABLE_TO_BIRD_TABLE = 19,
  CONVERT_RANDOM_BOX_INDEX_TABLE_TO_BIRD_AMOUNT_TABLE = 20,
  CONVERT_RANDOM_BOX_INDEX_TABLE_TO_EXP_TABLE = 21,
  REMOVE_INVALID_IDS = 22,
  QUEST_ITEMS = 23,
  TUTORIAL_SCRIPT = 24,
  TUTORIAL_NPC = 25,
  TUTORIAL_NPC_EMOTION = 26,
  TUTORIAL_NPC_DIRECTION = 27,
  MY_VILLAGE_MAP_ID = 28,
};

std::span<const Signature> TableReadSignatures();  // indexed by MasterDataType
Signature SignatureOf(MasterDataType read);
ScriptValue ReadTable(MasterDataType read, const Arguments& arguments);

// The columns of an achievement's row.
enum class AchievementDataType : std::int32_t {
  Active = 0,
  Type = 1,
  SubType = 2,
  Group = 3,
  Title = 4,
  Desc = 5,
  LevelConditionMin = 6,
  LevelConditionMax = 7,
  Priority = 8,
  TargetType = 9,
  TargetId = 10,
  TargetValue = 11,
  Reward1_Type = 12,
  Reward1_Id = 13,
  Reward1_Count = 14,
  Reward2_Type = 15,
  Reward2_Id = 16,
  Reward2_Count = 17,
};

ValueType ResultTypeOf(AchievementDataType column);
// Returns zero or an empty string if there is no such row.
ScriptValue ReadAchievement(AchievementDataType column, std::int32_t achievementId, ValueType wanted);

// Returns the type of SelectAchievements' result. `period` is an AchievementType, such as Daily.
ValueType ResultTypeOfSelection(std::int32_t period);
LongList SelectAchievements(std::int32_t period, Random& dice);

}  // namespace talvora::GameEventSystem
