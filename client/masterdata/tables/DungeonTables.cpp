/*
 * Copies the master data of dungeons, quest givers and friends into rows and indexes them by id.
 * Each Set method replaces the rows of its previous call, and dungeons also go into a list that
 * keeps the table's order. The constructors reshape the data: blank script columns are dropped,
 * while world quest columns keep their positions. The price for skipping a cool time is calculated
 * on request, from the time left.
 */
#include "client/masterdata/tables/DungeonTables.hpp"

#include <algorithm>
#include <initializer_list>

#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Dungeons.hpp"

namespace talvora {

namespace {

// Keeps the order but closes the gaps: "a", "", "b" becomes two lines with "b" at index 1. The
// index of a line therefore doesn't tell which column it came from. If all columns are blank, the
// result is empty.
std::vector<std::string> NonEmptyTexts(std::initializer_list<std::string> texts) {
  std::vector<std::string> written;
  for (const std::string& text : texts) {
    if (!text.empty()) written.push_back(text);
  }
  return written;
}

}  // namespace

// A dungeon is active only if MapActive is exactly 1. Inactive dungeons are still stored.
DungeonTables::Dungeon::Dungeon(const Master_Dungeon& row)
    : id_(row.MapId),
      isActive_(row.MapActive == 1),
      requiredBuildingId_(row.BuildingId),
      requiredPlayerLevel_(row.PlayerLevel),
      limitTime_(row.DungeonLimitTime),
      coolTime_(row.DungeonCooltime),
      instanceCompletePrice_(row.Cooltime_Price),
      recommendedBattleScore_(row.NeedBattleScore),
      name_(row.MapName),
      resourceName_(row.MapResourceName),
      description_(row.MapDescription),
      cameraScrollLimitDepthLeft_(row.ScrollLimitLeft),
      cameraScrollLimitDepthRight_(row.ScrollLimitRight),
      cameraScrollLimitDepthTop_(row.ScrollLimitTop),
      cameraScrollLimitDepthBottom_(row.ScrollLimitBottom),
      worldName_(row.DungeonBelongto),
      monsterGroupId_(row.MonsterGroupID) {}

// Works out how many seconds one gem covers, then rounds the gems for the remaining time up. With
// a cool time of 3600 and a price of 10, a gem covers 360 seconds: 360 seconds cost 1 gem, and 361
// seconds cost (361 + 359) / 360 = 2.
std::int32_t DungeonTables::Dungeon::GetFinishPrice(std::int64_t seconds) const {
  const std::int64_t price = instanceCompletePrice_;
  // The test on the price prevents a division by zero.
  const std::int64_t secondsPerGem = price > 0 ? coolTime_ / price : 0;
  // Applies if there is no price, or if a gem would cover less than a second. A price of 0 gives
  // 1, and a cool time of 5 with a price of 10 gives 10, whatever time is left.
  if (secondsPerGem <= 0) return static_cast<std::int32_t>(std::max<std::int64_t>(1, price));
  // With 0 seconds left the division gives 0, which max raises to 1.
  return static_cast<std::int32_t>(std::max<std::int64_t>(1, (seconds + secondsPerGem - 1) / secondsPerGem));
}

// Scripts go through NonEmptyTexts, but all twelve world quest slots are kept, even blank ones.
// Index 0 is therefore always NPCWorldQuestList1, index 11 is NPCWorldQuestList12, and each group
// stays with its own rate.
DungeonTables::Npc::Npc(const Master_NPC& row)
    : id_(row.NPCId),
      name_(row.NPCName),
      mapId_(row.NPCMapID),
      resourceIconName_(row.NPCIconFileName),
      resourceName_(row.NPCFileName),
      resourceRecationDefault_(row.NPC2DReactionDefault),
      resourceRecationThankYou_(row.NPC2DReactionThankyou),
      resourceRecationAngry_(row.NPC2DReactionAngry),
      resourceRecationSad_(row.NPC2DReactionSad),
      questRequestScripts_(
          NonEmptyTexts({row.NPCRandomQuestScript1, row.NPCRandomQuestScript2, row.NPCRandomQuestScript3,
                         row.NPCRandomQuestScript4, row.NPCRandomQuestScript5})),
      questCompleteScripts_(NonEmptyTexts(
          {row.NPCRandomQuestSuccessScript1, row.NPCRandomQuestSuccessScript2, row.NPCRandomQuestSuccessScript3})),
      questWaitScripts_(NonEmptyTexts(
          {row.NPCRandomQuestWaitingScript1, row.NPCRandomQuestWaitingScript2, row.NPCRandomQuestWaitingScript3})),
      questNoquestScripts_(NonEmptyTexts(
          {row.NPCRandomQuestNoquestScript1, row.NPCRandomQuestNoquestScript2, row.NPCRandomQuestNoquestScript3})),
      worldQuests_{{{ItemGroupKind{row.NPCWorldQuestList1}, row.NPCWorldQuestListRate1},
                    {ItemGroupKind{row.NPCWorldQuestList2}, row.NPCWorldQuestListRate2},
                    {ItemGroupKind{row.NPCWorldQuestList3}, row.NPCWorldQuestListRate3},
                    {ItemGroupKind{row.NPCWorldQuestList4}, row.NPCWorldQuestListRate4},
                    {ItemGroupKind{row.NPCWorldQuestList5}, row.NPCWorldQuestListRate5},
                    {ItemGroupKind{row.NPCWorldQuestList6}, row.NPCWorldQuestListRate6},
                    {ItemGroupKind{row.NPCWorldQuestList7}, row.NPCWorldQuestListRate7},
                    {ItemGroupKind{row.NPCWorldQuestList8}, row.NPCWorldQuestListRate8},
                    {ItemGroupKind{row.NPCWorldQuestList9}, row.NPCWorldQuestListRate9},
                    {ItemGroupKind{row.NPCWorldQuestList10}, row.NPCWorldQuestListRate10},
                    {ItemGroupKind{row.NPCWorldQuestList11}, row.NPCWorldQuestListRate11},
                    {ItemGroupKind{row.NPCWorldQuestList12}, row.NPCWorldQuestListRate12}}},
      worldQuestRewardRandomBoxId_(row.NPCWorldQuestRewards) {}

DungeonTables::NpcFriend::NpcFriend(const Master_NPCFriend& row)
    : Id(row.NPCUUID),
      Level(row.NPCUserLevel),
      LastLoginTime(row.NPCLastLoginTime),
      Name(row.NPCName),
      PortraitFileName(row.NPCPortraitFilename) {}

// Leaves npcFriends_ alone: the friends stay until SetNpcFriendData runs again.
void DungeonTables::InitDungeons() {
  dungeons_.Clear();
  dungeonList_.clear();
  npcs_.Clear();
}

void DungeonTables::SetDungeonData(const Master_Dungeons& table) {
  dungeons_.Clear();
  dungeonList_.clear();
  for (const Master_Dungeon& row : table.Data) {
    // Only a row that AddRow returns enters the list, so callers can walk it without testing for
    // null.
    if (const auto dungeon = AddRow<Rows::First>(dungeons_, row.MapId, row)) dungeonList_.push_back(dungeon);
  }
}

void DungeonTables::SetNpcData(const Master_NPCs& table) {
  npcs_.Clear();
  for (const Master_NPC& row : table.Data) AddRow<Rows::First>(npcs_, row.NPCId, row);
}

void DungeonTables::SetNpcFriendData(const Master_NPCFriends& table) {
  npcFriends_.Clear();
  for (const Master_NPCFriend& row : table.Data) AddRow<Rows::Unique>(npcFriends_, row.NPCUUID, row);
}

}  // namespace talvora
