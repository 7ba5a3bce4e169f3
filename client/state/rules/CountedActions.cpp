/*
 * Translates the type of data that a mission or a script asks for into the action under which the
 * history counts it. The whole translation is one constant table, which FindCountedAction searches
 * by type. A caller gets a row, reads the history under its action, and uses the row's flag to
 * decide whether the first parameter selects a single counter. Nothing here changes at run time,
 * and the counts themselves are kept elsewhere.
 */
#include "client/state/rules/CountedActions.hpp"

#include <algorithm>
#include <array>

namespace talvora {
namespace {

using enum GameDataType;
using ActionTypes = GameEventSystem::ActionTypes;

// Each type has one row, so the order of the rows doesn't affect the result; if a type were listed
// twice, the first row would win. The reverse isn't unique. BATTLE serves MONSTERS_BATTLE_COUNT
// without a key and MONSTER_BATTLE_COUNT with one, BATTLE_MONSTER_GROUP is split in the same way,
// and NUMBER_OF_CARTS and CARTCOUNT_ALL read the same action. Names don't always match either, as
// with RESOURCECOLLECTCOUNT_ITEMID and COLLECT, so a new pair must be written out. A row that
// leaves out the last value has no key. The array takes its size from the rows.
constexpr std::array CountedActions{
    CountedAction{GOLD_ACQUIRED, ActionTypes::MONEY_ACQUIRED, true},
    CountedAction{MONSTERS_BATTLE_COUNT, ActionTypes::BATTLE},
    CountedAction{MONSTER_BATTLE_COUNT, ActionTypes::BATTLE, true},
    CountedAction{MONSTER_GROUPS_BATTLE_COUNT, ActionTypes::BATTLE_MONSTER_GROUP},
    CountedAction{MONSTER_GROUP_BATTLE_COUNT, ActionTypes::BATTLE_MONSTER_GROUP, true},
    CountedAction{NUMBER_OF_CARTS, ActionTypes::CartCount_All},
    CountedAction{ITEMCOUNT_GROUPID, ActionTypes::ItemCount_GroupId, true},
    CountedAction{ITEMCOUNT_GRADE, ActionTypes::ItemCount_Grade, true},
    CountedAction{BIRDCOUNT_UNITID, ActionTypes::BirdCount_UnitId, true},
    CountedAction{BIRDCOUNT_ALL, ActionTypes::BirdCount_All},
    CountedAction{BIRDLEVELUPCOUNT_ALL, ActionTypes::BirdLevelUpCount_All},
    CountedAction{BIRDSKILLUPCOUNT_ALL, ActionTypes::BirdSkillUpCount_All},
    CountedAction{BABYPIGGYGETCOUNT_FROMWORLD, ActionTypes::BabyPiggyGetCount_FromWorld},
    CountedAction{PIGGYCOUNT_FROMCAMP_ALL, ActionTypes::PiggyCount_FromCamp_All},
    CountedAction{PIGGYCOUNT_FROMCAMP_PIGGYID, ActionTypes::PiggyCount_FromCamp_PiggyId, true},
    CountedAction{PIGGYLEVELUPCOUNT_ALL, ActionTypes::PiggyLevelUpCount_All},
    CountedAction{QUESTCOMPLETECOUNT_VILLAGE, ActionTypes::QuestCompleteCount_Village},
    CountedAction{QUESTCOMPLETECOUNT_WORLD, ActionTypes::QuestCompleteCount_World},
    CountedAction{MONSTERGROUPKILLCOUNT_ALL, ActionTypes::MonsterGroupKillCount_All},
    CountedAction{MONSTERGROUPKILLCOUNT_GROUPID, ActionTypes::MonsterGroupKillCount_GroupId, true},
    CountedAction{DUNGEONENTERCOUNT, ActionTypes::DungeonEnterCount},
    CountedAction{MONSTERKILLCOUNT_DUNGEONID, ActionTypes::MonsterKillCount_DungeonId, true},
    CountedAction{MONSTERKILLCOUNT_ALL, ActionTypes::MonsterKillCount_All},
    CountedAction{BUILDINGACTIVATION_BUILDINGID, ActionTypes::BuildingActivation_BuildingId, true},
    CountedAction{BUILDINGUPGRADECOUNT_BUILDINGID, ActionTypes::BuildingUpgradeCount_BuildingId, true},
    CountedAction{BUILDINGUPGRADECOUNT_ALL, ActionTypes::BuildingUpgradeCount_All},
    CountedAction{FACTORYSLOTADDCOUNT_ALL, ActionTypes::FactorySlotAddCount_All},
    CountedAction{CARTCOUNT_ALL, ActionTypes::CartCount_All},
    CountedAction{CARTMAXLEVEL_CARTTYPE, ActionTypes::CartMaxLevel_By_CartType, true},
    CountedAction{CARTUPGRADECOUNT_ALL, ActionTypes::CartUpgradeCount_All},
    CountedAction{GOLD_GAIN_FROMSTAND, ActionTypes::Gold_Gain_FromStand},
    CountedAction{SELLCOUNT_MYPRODUCT, ActionTypes::SellCount_MyProduct},
    CountedAction{GOLD_GAIN_FROMTRADEMARKET, ActionTypes::Gold_Gain_FromTradeMarket},
    CountedAction{BUYCOUNT_OTHERUSERPRODUCT, ActionTypes::BuyCount_OtherUserProduct},
    CountedAction{GOLD_SPEND_OTHERUSERPRODUCT, ActionTypes::Gold_Spend_OtherUserProduct},
    CountedAction{GEMSENDCOUNT, ActionTypes::GemSendCount},
    CountedAction{FRIENDSHIPPOINTGAINCOUNT, ActionTypes::FriendshipPointGainCount},
    CountedAction{VILLAGEVISITCOUNT_OTHERUSER, ActionTypes::VillageVisitCount_OtherUser},
    CountedAction{WORLDVISITCHECK_WORLDID, ActionTypes::WorldVisitCheck_WorldID, true},
    CountedAction{BUSHREMOVECOUNT, ActionTypes::BushRemoveCount},
    CountedAction{CLOUDREMOVECOUNT, ActionTypes::CloudRemoveCount},
    CountedAction{RANDOMBOXCOUNT_FROMWORLD, ActionTypes::RandomBoxCount_FromWorld},
    CountedAction{CLEARCHECK_ALLMISSIONONLIST, ActionTypes::ClearCheck_AllMissionOnList},
    CountedAction{CLEARCHECK_MISSIONID, ActionTypes::ClearCheck_MissionId, true},
    CountedAction{CLEARCHECK_WEEKLYATTENDANCE, ActionTypes::ClearCheck_WeeklyAttendance},
    CountedAction{ATTENDANCECOMBOMAXCOUNT, ActionTypes::AttendanceComboMaxCount},
    CountedAction{STARALTARREWARDGETCOUNT, ActionTypes::StarAltarRewardGetCount},
    CountedAction{FRIENDCOUNT, ActionTypes::FriendCount_All},
    CountedAction{PIGGYMOBILIZEUSECOUNT, ActionTypes::PiggyMobilizeUseCount},
    CountedAction{PIGGYWHISTLEUSECOUNT, ActionTypes::PiggyWhistleUseCount},
    CountedAction{AUTOPLAYUSECOUNT, ActionTypes::AutoPlayUseCount},
    CountedAction{RESOURCECOLLECTCOUNT_ITEMID, ActionTypes::COLLECT, true},
    CountedAction{MONSTERGROUPKILLCOUNT_GROUPTYPE, ActionTypes::MonsterGroupKillCount_GroupType, true},
    CountedAction{ACHIEVEMENTCLEARCOUNT_TYPE, ActionTypes::AchievementClearCount_Type, true},
    CountedAction{PIGGYCAPTURECOUNT, ActionTypes::PiggyCaptureCount},
};

}  // namespace

// The result points into the constant table, so it stays valid as long as the program runs, and
// the caller must not free it. For MONSTER_BATTLE_COUNT, the search passes two rows and returns
// the third, with BATTLE and a key.
const CountedAction* FindCountedAction(GameDataType type) {
  const auto found = std::ranges::find(CountedActions, type, &CountedAction::Type);
  // The end has to be ruled out before the iterator is dereferenced, since types without a row are
  // an expected input.
  return found == CountedActions.end() ? nullptr : &*found;
}

}  // namespace talvora
