#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_Monster final : XDR::Message<Master_Monster, 71602474> {
  std::int32_t MonsterId{};
  std::string MonsterName;
  std::int32_t Role{};  // 1 tank, 2 short range, 3 long range, 4 wide range, 5 healer, 6 obstacle
  std::int32_t Tier{};  // 0 unit, 1 monster, 2 boss, 3 dungeon boss, 4 single monster
  std::int32_t MonsterStr{};
  std::int32_t MonsterHp{};
  std::int32_t BlackstarReward{};
  std::int32_t MonsterWalkSpeed{};
  std::int32_t MonsterRunSpeed{};
  std::int32_t StrFactor{};
  std::int32_t HpFactor{};
  std::int32_t BlackStarFactor{};
  std::int32_t RecoveryPerSec{};
  std::int32_t Skill1{};  // 0 for no skill
  std::int32_t Skill2{};
  std::int32_t Skill3{};
  std::int32_t Skill4{};
  std::int32_t Skill5{};
  float ShadowScale{};
  std::string ShadowCenter;
  std::string MonsterFileName;
  std::int32_t RateId{};
  std::int32_t RewardExp{};
  std::string BuffDebuff_Resistance;  // kinds of buffs that don't affect the monster, separated by ; or blanks
  XDR_FIELDS(MonsterId, MonsterName, Role, Tier, MonsterStr, MonsterHp, BlackstarReward, MonsterWalkSpeed,
             MonsterRunSpeed, StrFactor, HpFactor, BlackStarFactor, RecoveryPerSec, Skill1, Skill2, Skill3, Skill4,
             Skill5, ShadowScale, ShadowCenter, MonsterFileName, RateId, RewardExp, BuffDebuff_Resistance)
};

struct Master_MonsterGroup final : XDR::Message<Master_MonsterGroup, 149282954> {
  std::int32_t MonsterGroupId{};
  std::int32_t MonsterGroupType{};
  std::int32_t UserLvMin{};
  std::int32_t UserLvMax{};
  std::string MonsterId;  // ids separated by ;
  std::int32_t PrisonType{};
  std::int32_t Star1DropID{};
  std::int32_t BaseBottleExp{};
  std::int32_t Star2Time{};  // seconds within which a fight earns two stars
  std::int32_t Star2DropID{};
  std::int32_t Star2BottleExp{};
  std::int32_t Star3Time{};  // seconds within which a fight earns three stars
  std::int32_t Star3DropID{};
  std::int32_t Star3BottleExp{};
  std::int32_t MonsterGroupRegenTime{};  // seconds
  std::int32_t Waypoint{};
  std::int32_t Range{};
  std::int32_t Collider{};
  std::int32_t MonsterGroupScore{};
  std::int32_t Autoplay_BirdsConsume{};
  std::int32_t Autoplay_BirdsLevelFactor{};
  std::int32_t IconDistance{};
  std::string MonsterGroupName;
  std::string Icon;
  XDR_FIELDS(MonsterGroupId, MonsterGroupType, UserLvMin, UserLvMax, MonsterId, PrisonType, Star1DropID, BaseBottleExp,
             Star2Time, Star2DropID, Star2BottleExp, Star3Time, Star3DropID, Star3BottleExp, MonsterGroupRegenTime,
             Waypoint, Range, Collider, MonsterGroupScore, Autoplay_BirdsConsume, Autoplay_BirdsLevelFactor,
             IconDistance, MonsterGroupName, Icon)
};

struct Master_MonsterGroupDrop final : XDR::Message<Master_MonsterGroupDrop, 54617338> {
  std::int32_t DropId{};
  std::int32_t DropRate{};      // weight among the rows with the same id
  std::int32_t RewardType01{};  // a RewardType
  std::int32_t RewardId01{};
  std::int32_t RewardCount01{};
  std::int32_t RewardType02{};
  std::int32_t RewardId02{};
  std::int32_t RewardCount02{};
  std::int32_t RewardType03{};
  std::int32_t RewardId03{};
  std::int32_t RewardCount03{};
  std::int32_t RewardType04{};
  std::int32_t RewardId04{};
  std::int32_t RewardCount04{};
  std::int32_t RewardType05{};
  std::int32_t RewardId05{};
  std::int32_t RewardCount05{};
  std::int32_t RewardType06{};
  std::int32_t RewardId06{};
  std::int32_t RewardCount06{};
  XDR_FIELDS(DropId, DropRate, RewardType01, RewardId01, RewardCount01, RewardType02, RewardId02, RewardCount02,
             RewardType03, RewardId03, RewardCount03, RewardType04, RewardId04, RewardCount04, RewardType05, RewardId05,
             RewardCount05, RewardType06, RewardId06, RewardCount06)
};

struct Master_MonsterGroupDrops final : XDR::Message<Master_MonsterGroupDrops, 260348170> {
  std::vector<Master_MonsterGroupDrop> Data;
  XDR_FIELDS(Data)
};

struct Master_MonsterGroups final : XDR::Message<Master_MonsterGroups, 210971674> {
  std::vector<Master_MonsterGroup> Data;
  XDR_FIELDS(Data)
};

struct Master_Monsters final : XDR::Message<Master_Monsters, 145668458> {
  std::vector<Master_Monster> Data;
  XDR_FIELDS(Data)
};

struct MasterMonsterGroupDropResponse final : XDR::Message<MasterMonsterGroupDropResponse, 256695130> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_MonsterGroupDrops Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterMonsterGroupDropRequest final : XDR::Message<MasterMonsterGroupDropRequest, 178138650> {
  using Response = MasterMonsterGroupDropResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct MonsterGroupMasterDataResponse final : XDR::Message<MonsterGroupMasterDataResponse, 127716538> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_MonsterGroups Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MonsterGroupMasterDataRequest final : XDR::Message<MonsterGroupMasterDataRequest, 184917610> {
  using Response = MonsterGroupMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct MonsterMasterDataResponse final : XDR::Message<MonsterMasterDataResponse, 77436794> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Monsters Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MonsterMasterDataRequest final : XDR::Message<MonsterMasterDataRequest, 71920330> {
  using Response = MonsterMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
