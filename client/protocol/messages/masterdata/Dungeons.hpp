/*
 * Defines the messages that fetch the dungeon, NPC and NPC friend tables. Each table has a request
 * that carries a Version and names its reply type, and a reply that holds a result code, an error
 * text, a Version and a list message with the rows. NPCs and NPC friends are separate tables with
 * separate replies and different id members, so a row of one cannot stand in for a row of the
 * other. Much of an NPC row consists of numbered members in place of vectors, which fixes how many
 * scripts and quest entries a row can have.
 */
#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_Dungeon final : XDR::Message<Master_Dungeon, 89768234> {
  std::int32_t MapId{};
  // A row can be present in the table and still be inactive, so check this before offering the
  // dungeon to the player.
  std::int32_t MapActive{};  // 1 if active
  std::int32_t PlayerLevel{};
  std::string MapName;
  std::string DungeonBelongto;
  std::int32_t DungeonLimitTime{};
  // A value of 5400 means an hour and a half between visits.
  std::int32_t DungeonCooltime{};  // seconds
  // The price is for the whole cool time. With DungeonCooltime 3600 and a price of 60, that comes
  // to one gem per minute, but the row does not say how a partly elapsed cool time is charged.
  std::int32_t Cooltime_Price{};   // gems for skipping the whole cool time
  std::int32_t NeedBattleScore{};
  std::int32_t MonsterGroupID{};
  std::string MapResourceName;
  std::int32_t BuildingId{};
  std::string MapDescription;
  // Four separate limits for the sides of the map. They start at 0 like the other numbers, so a
  // row that was never filled in leaves no room between left and right or top and bottom.
  std::int32_t ScrollLimitLeft{};
  std::int32_t ScrollLimitRight{};
  std::int32_t ScrollLimitTop{};
  std::int32_t ScrollLimitBottom{};
  XDR_FIELDS(MapId, MapActive, PlayerLevel, MapName, DungeonBelongto, DungeonLimitTime, DungeonCooltime, Cooltime_Price,
             NeedBattleScore, MonsterGroupID, MapResourceName, BuildingId, MapDescription, ScrollLimitLeft,
             ScrollLimitRight, ScrollLimitTop, ScrollLimitBottom)
};

struct Master_Dungeons final : XDR::Message<Master_Dungeons, 111753658> {
  std::vector<Master_Dungeon> Data;
  XDR_FIELDS(Data)
};

struct DungeonMasterDataResponse final : XDR::Message<DungeonMasterDataResponse, 93317034> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Dungeons Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct DungeonMasterDataRequest final : XDR::Message<DungeonMasterDataRequest, 113434458> {
  using Response = DungeonMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

// Unset scripts are empty strings and unset quest entries are 0, because every member has a
// default. Code that picks one of the numbered members has to be ready for such values.
struct Master_NPC final : XDR::Message<Master_NPC, 258929002> {
  std::int32_t NPCId{};
  std::string NPCName;
  std::int32_t NPCMapID{};
  std::string NPCIconFileName;
  std::string NPCFileName;
  std::string NPC2DReactionDefault;
  std::string NPC2DReactionThankyou;
  std::string NPC2DReactionAngry;
  std::string NPC2DReactionSad;
  // The kinds of script differ in number: five here, but three each for waiting, success and no
  // quest. A pick from 1 to 5 fits only this first kind.
  std::string NPCRandomQuestScript1;
  std::string NPCRandomQuestScript2;
  std::string NPCRandomQuestScript3;
  std::string NPCRandomQuestScript4;
  std::string NPCRandomQuestScript5;
  std::string NPCRandomQuestWaitingScript1;
  std::string NPCRandomQuestWaitingScript2;
  std::string NPCRandomQuestWaitingScript3;
  std::string NPCRandomQuestSuccessScript1;
  std::string NPCRandomQuestSuccessScript2;
  std::string NPCRandomQuestSuccessScript3;
  std::string NPCRandomQuestNoquestScript1;
  std::string NPCRandomQuestNoquestScript2;
  std::string NPCRandomQuestNoquestScript3;
  // Twelve quest entries are followed by twelve rates, not by pairs of entry and rate. XDR_FIELDS
  // keeps the same two blocks, so a thirteenth entry and its rate would go in two different
  // places.
  std::int32_t NPCWorldQuestList1{};
  std::int32_t NPCWorldQuestList2{};
  std::int32_t NPCWorldQuestList3{};
  std::int32_t NPCWorldQuestList4{};
  std::int32_t NPCWorldQuestList5{};
  std::int32_t NPCWorldQuestList6{};
  std::int32_t NPCWorldQuestList7{};
  std::int32_t NPCWorldQuestList8{};
  std::int32_t NPCWorldQuestList9{};
  std::int32_t NPCWorldQuestList10{};
  std::int32_t NPCWorldQuestList11{};
  std::int32_t NPCWorldQuestList12{};
  std::int32_t NPCWorldQuestListRate1{};
  std::int32_t NPCWorldQuestListRate2{};
  std::int32_t NPCWorldQuestListRate3{};
  std::int32_t NPCWorldQuestListRate4{};
  std::int32_t NPCWorldQuestListRate5{};
  std::int32_t NPCWorldQuestListRate6{};
  std::int32_t NPCWorldQuestListRate7{};
  std::int32_t NPCWorldQuestListRate8{};
  std::int32_t NPCWorldQuestListRate9{};
  std::int32_t NPCWorldQuestListRate10{};
  std::int32_t NPCWorldQuestListRate11{};
  std::int32_t NPCWorldQuestListRate12{};
  std::int32_t NPCWorldQuestRewards{};
  XDR_FIELDS(NPCId, NPCName, NPCMapID, NPCIconFileName, NPCFileName, NPC2DReactionDefault, NPC2DReactionThankyou,
             NPC2DReactionAngry, NPC2DReactionSad, NPCRandomQuestScript1, NPCRandomQuestScript2, NPCRandomQuestScript3,
             NPCRandomQuestScript4, NPCRandomQuestScript5, NPCRandomQuestWaitingScript1, NPCRandomQuestWaitingScript2,
             NPCRandomQuestWaitingScript3, NPCRandomQuestSuccessScript1, NPCRandomQuestSuccessScript2,
             NPCRandomQuestSuccessScript3, NPCRandomQuestNoquestScript1, NPCRandomQuestNoquestScript2,
             NPCRandomQuestNoquestScript3, NPCWorldQuestList1, NPCWorldQuestList2, NPCWorldQuestList3,
             NPCWorldQuestList4, NPCWorldQuestList5, NPCWorldQuestList6, NPCWorldQuestList7, NPCWorldQuestList8,
             NPCWorldQuestList9, NPCWorldQuestList10, NPCWorldQuestList11, NPCWorldQuestList12, NPCWorldQuestListRate1,
             NPCWorldQuestListRate2, NPCWorldQuestListRate3, NPCWorldQuestListRate4, NPCWorldQuestListRate5,
             NPCWorldQuestListRate6, NPCWorldQuestListRate7, NPCWorldQuestListRate8, NPCWorldQuestListRate9,
             NPCWorldQuestListRate10, NPCWorldQuestListRate11, NPCWorldQuestListRate12, NPCWorldQuestRewards)
};

struct Master_NPCFriend final : XDR::Message<Master_NPCFriend, 234700714> {
  // This is the only 64-bit number in the header. Storing it in a 32-bit variable, as is fine for
  // NPCId, can cut off its upper half and make two friends look the same.
  std::int64_t NPCUUID{};
  std::int32_t NPCUserLevel{};
  std::string NPCName;
  std::int32_t NPCLastLoginTime{};
  std::string NPCPortraitFilename;
  XDR_FIELDS(NPCUUID, NPCUserLevel, NPCName, NPCLastLoginTime, NPCPortraitFilename)
};

struct Master_NPCFriends final : XDR::Message<Master_NPCFriends, 155148986> {
  std::vector<Master_NPCFriend> Data;
  XDR_FIELDS(Data)
};

// Holds the rows of Master_NPC, although it is declared after the friend types; the name differs
// from Master_NPC by a single letter.
struct Master_NPCs final : XDR::Message<Master_NPCs, 164956218> {
  std::vector<Master_NPC> Data;
  XDR_FIELDS(Data)
};

// Master comes first in the names of the friend response and request, while the dungeon and NPC
// pairs have MasterData in the middle.
struct MasterNPCFriendResponse final : XDR::Message<MasterNPCFriendResponse, 190831882> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_NPCFriends Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterNPCFriendRequest final : XDR::Message<MasterNPCFriendRequest, 121985066> {
  using Response = MasterNPCFriendResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct NPCMasterDataResponse final : XDR::Message<NPCMasterDataResponse, 189829626> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_NPCs Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

// Asks for the NPC table only; friends need MasterNPCFriendRequest, which has a reply and a
// Version of its own.
struct NPCMasterDataRequest final : XDR::Message<NPCMasterDataRequest, 153294682> {
  using Response = NPCMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
