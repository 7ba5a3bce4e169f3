/*
 * Carries four tables, for tutorial steps, interface controls, unlock limits and world maps, each
 * with a request and a response. A request holds a Version and names its reply through Response;
 * the reply wraps a table struct, whose vector holds the rows. Numeric members have {}
 * initializers, without which a default-constructed row would hold indeterminate values. The
 * structs are final because XDR::Message receives the struct's own type, and a further derived
 * struct would pass on the wrong one.
 */
#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_Tutorial final : XDR::Message<Master_Tutorial, 255428490> {
  std::int32_t Id{};
  std::int32_t NPCId{};
  std::int32_t Emotion{};
  std::int32_t Direction{};
  std::string Script;
  XDR_FIELDS(Id, NPCId, Emotion, Direction, Script)
};

struct Master_Tutorials final : XDR::Message<Master_Tutorials, 89583338> {
  std::vector<Master_Tutorial> Data;
  XDR_FIELDS(Data)
};

// A row is found by a text Key, unlike the rows with integer ids around it. Type describes the
// state before the unlock, so 3 blocks the button just until then. With BuildingId and
// BuildingLevel at 0 the row sets no building condition.
struct Master_UIControl final : XDR::Message<Master_UIControl, 188456730> {
  std::string Key;
  std::int32_t Type{};  // until the element is unlocked: 1 hide it, 2 show it, 3 block the button
  std::int32_t PlayerLevel{};
  std::int32_t BuildingId{};     // 0 for none
  std::int32_t BuildingLevel{};  // 0 for none
  XDR_FIELDS(Key, Type, PlayerLevel, BuildingId, BuildingLevel)
};

struct Master_UIControls final : XDR::Message<Master_UIControls, 170707114> {
  std::vector<Master_UIControl> Data;
  XDR_FIELDS(Data)
};

// One row covers one thing that is limited by player level, with one column for each level from 1
// to 60. UnlockType 2, Index 7 and Level003 = 2 mean that the limit for building 7 is 2 at player
// level 3.
struct Master_UnlockData final : XDR::Message<Master_UnlockData, 45749098> {
  std::int32_t UnlockType{};  // 1 piggy, 2 building
  // Ambiguous without UnlockType: the value 1 is the piggies' row under type 1 but building id 1
  // under type 2. A lookup has to compare both members.
  std::int32_t Index{};       // the building's id; 1 for piggies
  // The columns are separate members and cannot be indexed, so a lookup has to map the player
  // level to a member. Numbering starts at 1: in a zero-based list of these columns, level 1 is at
  // position 0 and level 60 at position 59. Each column holds the limit itself and not an increase
  // over the column before it.
  std::int32_t Level001{};    // the limit at player level 1; the next fields are for the next levels
  std::int32_t Level002{};
  std::int32_t Level003{};
  std::int32_t Level004{};
  std::int32_t Level005{};
  std::int32_t Level006{};
  std::int32_t Level007{};
  std::int32_t Level008{};
  std::int32_t Level009{};
  std::int32_t Level010{};
  std::int32_t Level011{};
  std::int32_t Level012{};
  std::int32_t Level013{};
  std::int32_t Level014{};
  std::int32_t Level015{};
  std::int32_t Level016{};
  std::int32_t Level017{};
  std::int32_t Level018{};
  std::int32_t Level019{};
  std::int32_t Level020{};
  std::int32_t Level021{};
  std::int32_t Level022{};
  std::int32_t Level023{};
  std::int32_t Level024{};
  std::int32_t Level025{};
  std::int32_t Level026{};
  std::int32_t Level027{};
  std::int32_t Level028{};
  std::int32_t Level029{};
  std::int32_t Level030{};
  std::int32_t Level031{};
  std::int32_t Level032{};
  std::int32_t Level033{};
  std::int32_t Level034{};
  std::int32_t Level035{};
  std::int32_t Level036{};
  std::int32_t Level037{};
  std::int32_t Level038{};
  std::int32_t Level039{};
  std::int32_t Level040{};
  std::int32_t Level041{};
  std::int32_t Level042{};
  std::int32_t Level043{};
  std::int32_t Level044{};
  std::int32_t Level045{};
  std::int32_t Level046{};
  std::int32_t Level047{};
  std::int32_t Level048{};
  std::int32_t Level049{};
  std::int32_t Level050{};
  std::int32_t Level051{};
  std::int32_t Level052{};
  std::int32_t Level053{};
  std::int32_t Level054{};
  std::int32_t Level055{};
  std::int32_t Level056{};
  std::int32_t Level057{};
  std::int32_t Level058{};
  std::int32_t Level059{};
  // The last column; a player level above 60 has no member of its own, so a lookup by level has to
  // bound its input.
  std::int32_t Level060{};
  // Names 62 members, the two that identify the row and then the levels in rising order. A swapped
  // pair would still compile, since all of them have the same type.
  XDR_FIELDS(UnlockType, Index, Level001, Level002, Level003, Level004, Level005, Level006, Level007, Level008,
             Level009, Level010, Level011, Level012, Level013, Level014, Level015, Level016, Level017, Level018,
             Level019, Level020, Level021, Level022, Level023, Level024, Level025, Level026, Level027, Level028,
             Level029, Level030, Level031, Level032, Level033, Level034, Level035, Level036, Level037, Level038,
             Level039, Level040, Level041, Level042, Level043, Level044, Level045, Level046, Level047, Level048,
             Level049, Level050, Level051, Level052, Level053, Level054, Level055, Level056, Level057, Level058,
             Level059, Level060)
};

struct Master_UnlockDatas final : XDR::Message<Master_UnlockDatas, 240146474> {
  std::vector<Master_UnlockData> Data;
  XDR_FIELDS(Data)
};

struct Master_WorldMap final : XDR::Message<Master_WorldMap, 69030202> {
  std::int32_t MapId{};
  // An integer and not a bool, so compare it with 1 as the value for an active map.
  std::int32_t MapActive{};  // 1 if active
  std::int32_t MapType{};    // 0 town, 1 exploration
  std::string MapName;
  std::string MapWorldName;
  float ScrollLimitLeft{};
  float ScrollLimitRight{};
  float ScrollLimitTop{};
  float ScrollLimitBottom{};
  // One of four resource slots, so a map that offers wood and fish holds 1 and 3 in two of them
  // and 0 in the others.
  std::int32_t ResourceAvailable1{};  // 1 wood, 2 mineral, 3 fish, 4 sheep, 5 parts, 6 mana, 7 farm, 0 none
  std::int32_t ResourceAvailable2{};
  std::int32_t ResourceAvailable3{};
  std::int32_t ResourceAvailable4{};
  std::int32_t RandomBoxMax{};
  std::int32_t RandomBoxRegenTime{};
  std::int32_t MapOpenLevel{};
  std::string MapResourceName;
  // Six numbered pairs start here. WorkerNN and WorkerNN_RewardId belong together, so a change to
  // one slot has to keep both members in step.
  std::int32_t Worker01{};
  std::int32_t Worker01_RewardId{};
  std::int32_t Worker02{};
  std::int32_t Worker02_RewardId{};
  std::int32_t Worker03{};
  std::int32_t Worker03_RewardId{};
  std::int32_t Worker04{};
  std::int32_t Worker04_RewardId{};
  std::int32_t Worker05{};
  std::int32_t Worker05_RewardId{};
  std::int32_t Worker06{};
  std::int32_t Worker06_RewardId{};
  float ItemDropRatio{};
  std::int32_t DropItemId{};
  std::int32_t BattleCount{};
  std::int32_t Autoplay_BirdsConsume{};
  std::int32_t Autoplay_BirdsLevelFactor{};
  std::int32_t BattleRewardCount{};
  std::int32_t Complete_Active{};
  // Names 36 members in declaration order, with each worker next to its reward id. Long runs share
  // one type, so the compiler cannot notice two neighbours that change places.
  XDR_FIELDS(MapId, MapActive, MapType, MapName, MapWorldName, ScrollLimitLeft, ScrollLimitRight, ScrollLimitTop,
             ScrollLimitBottom, ResourceAvailable1, ResourceAvailable2, ResourceAvailable3, ResourceAvailable4,
             RandomBoxMax, RandomBoxRegenTime, MapOpenLevel, MapResourceName, Worker01, Worker01_RewardId, Worker02,
             Worker02_RewardId, Worker03, Worker03_RewardId, Worker04, Worker04_RewardId, Worker05, Worker05_RewardId,
             Worker06, Worker06_RewardId, ItemDropRatio, DropItemId, BattleCount, Autoplay_BirdsConsume,
             Autoplay_BirdsLevelFactor, BattleRewardCount, Complete_Active)
};

struct Master_WorldMaps final : XDR::Message<Master_WorldMaps, 18906682> {
  std::vector<Master_WorldMap> Data;
  XDR_FIELDS(Data)
};

struct MasterTutorialResponse final : XDR::Message<MasterTutorialResponse, 142479002> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  // Held by value, which needs the complete table type, so Master_Tutorials has to be defined
  // above. The rows are in Data.Data.
  Master_Tutorials Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterTutorialRequest final : XDR::Message<MasterTutorialRequest, 96907274> {
  using Response = MasterTutorialResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct MasterUIControlResponse final : XDR::Message<MasterUIControlResponse, 165247482> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_UIControls Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterUIControlRequest final : XDR::Message<MasterUIControlRequest, 76776234> {
  using Response = MasterUIControlResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct UnlockDataMasterDataResponse final : XDR::Message<UnlockDataMasterDataResponse, 192755674> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  // Rows keep the order in which they were added, and a vector does not rule out duplicates.
  // Finding a limit means searching for UnlockType and Index, as the position says nothing about
  // either.
  Master_UnlockDatas Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct UnlockDataMasterDataRequest final : XDR::Message<UnlockDataMasterDataRequest, 20117114> {
  using Response = UnlockDataMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct WorldMapMasterDataResponse final : XDR::Message<WorldMapMasterDataResponse, 4452874> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_WorldMaps Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct WorldMapMasterDataRequest final : XDR::Message<WorldMapMasterDataRequest, 181566346> {
  using Response = WorldMapMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
