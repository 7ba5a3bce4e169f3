#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_GuildCreationRequirement final : XDR::Message<Master_GuildCreationRequirement, 159642154> {
  std::int32_t GuildLevel{};
  std::int32_t PlayerLevel{};
  std::int32_t PriceType{};
  std::int32_t Price{};
  std::int32_t GuildLevelMax{};
  XDR_FIELDS(GuildLevel, PlayerLevel, PriceType, Price, GuildLevelMax)
};

struct Master_GuildCreationRequirements final : XDR::Message<Master_GuildCreationRequirements, 74675962> {
  std::vector<Master_GuildCreationRequirement> Data;
  XDR_FIELDS(Data)
};

struct GuildCreationMasterDataResponse final : XDR::Message<GuildCreationMasterDataResponse, 196767050> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_GuildCreationRequirements Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct GuildCreationMasterDataRequest final : XDR::Message<GuildCreationMasterDataRequest, 74487850> {
  using Response = GuildCreationMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_GuildLevel final : XDR::Message<Master_GuildLevel, 253617210> {
  std::int32_t GuildLevel{};
  std::int32_t GuildMember{};
  std::int32_t GuildExp{};
  std::int32_t GuildAccumExp{};
  std::int32_t GuildLevelUpPrice{};
  std::int32_t GuildStarMax{};
  std::int32_t DonationMin{};
  std::int32_t DonationMax{};
  std::int32_t DonationCont{};
  std::int32_t GuildBoxMax{};
  std::int32_t RandomBoxId{};
  std::int32_t GuildBoxPrice{};
  std::int32_t QuestMax{};
  std::int32_t QuestGradeCount01{};
  std::int32_t QuestGradeCount02{};
  std::int32_t QuestGradeCount03{};
  std::int32_t QuestGradeCount04{};
  std::int32_t MatchPrice{};
  std::int32_t AreaMax{};
  std::int32_t GuildWarMemberMin{};
  std::int32_t ReplacementMax{};
  std::string FileName;
  XDR_FIELDS(GuildLevel, GuildMember, GuildExp, GuildAccumExp, GuildLevelUpPrice, GuildStarMax, DonationMin,
             DonationMax, DonationCont, GuildBoxMax, RandomBoxId, GuildBoxPrice, QuestMax, QuestGradeCount01,
             QuestGradeCount02, QuestGradeCount03, QuestGradeCount04, MatchPrice, AreaMax, GuildWarMemberMin,
             ReplacementMax, FileName)
};

struct Master_GuildLevels final : XDR::Message<Master_GuildLevels, 163448154> {
  std::vector<Master_GuildLevel> Data;
  XDR_FIELDS(Data)
};

struct GuildLevelMasterDataResponse final : XDR::Message<GuildLevelMasterDataResponse, 148396042> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_GuildLevels Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct GuildLevelMasterDataRequest final : XDR::Message<GuildLevelMasterDataRequest, 80884394> {
  using Response = GuildLevelMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_GuildQuest final : XDR::Message<Master_GuildQuest, 42532122> {
  std::int32_t Active{};  // 0 if inactive
  std::int32_t GuildQuestId{};
  std::int32_t QuestGrade{};  // 1 to 4
  std::int32_t ItemId{};
  std::int32_t ItemCount{};
  std::int32_t RewardGuildExp{};
  std::int32_t RewardGuildStar{};
  std::int32_t RewardCont{};
  float RewardRandomBoxRatio{};
  std::int32_t RewardRandomCount{};
  XDR_FIELDS(Active, GuildQuestId, QuestGrade, ItemId, ItemCount, RewardGuildExp, RewardGuildStar, RewardCont,
             RewardRandomBoxRatio, RewardRandomCount)
};

struct Master_GuildQuests final : XDR::Message<Master_GuildQuests, 193472890> {
  std::vector<Master_GuildQuest> Data;
  XDR_FIELDS(Data)
};

struct GuildQuestMasterDataResponse final : XDR::Message<GuildQuestMasterDataResponse, 49691546> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_GuildQuests Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct GuildQuestMasterDataRequest final : XDR::Message<GuildQuestMasterDataRequest, 122836906> {
  using Response = GuildQuestMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_GuildWarMap final : XDR::Message<Master_GuildWarMap, 124621402> {
  std::int32_t AreaId{};
  std::int32_t SectorId{};
  std::int32_t BuyType01{};
  std::int32_t BuyType02{};
  std::int32_t BuyType03{};
  std::int32_t BuyType04{};
  std::int32_t BuyType05{};
  std::int32_t PriceValue{};
  std::int32_t Price{};
  std::int32_t DefenceUnitCount{};
  std::int32_t AttackUnitCount{};
  std::int32_t ReplacementCount{};
  std::int32_t DefenceUnitHpUp{};
  std::int32_t AttackUnitHpUp{};
  std::int32_t BattlePoint{};
  std::int32_t Value01{};
  std::int32_t Point01{};
  std::int32_t Value02{};
  std::int32_t Point02{};
  std::int32_t VictoryPoint01{};
  std::int32_t VictoryPoint02{};
  std::int32_t VictoryPoint03{};
  std::int32_t VictoryPoint04{};
  std::int32_t VictoryPoint05{};
  std::int32_t RewardCont{};
  XDR_FIELDS(AreaId, SectorId, BuyType01, BuyType02, BuyType03, BuyType04, BuyType05, PriceValue, Price,
             DefenceUnitCount, AttackUnitCount, ReplacementCount, DefenceUnitHpUp, AttackUnitHpUp, BattlePoint, Value01,
             Point01, Value02, Point02, VictoryPoint01, VictoryPoint02, VictoryPoint03, VictoryPoint04, VictoryPoint05,
             RewardCont)
};

struct Master_GuildWarMaps final : XDR::Message<Master_GuildWarMaps, 4716234> {
  std::vector<Master_GuildWarMap> Data;
  XDR_FIELDS(Data)
};

struct GuildWarMapMasterDataResponse final : XDR::Message<GuildWarMapMasterDataResponse, 172663146> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_GuildWarMaps Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct GuildWarMapMasterDataRequest final : XDR::Message<GuildWarMapMasterDataRequest, 251802970> {
  using Response = GuildWarMapMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_GuildWar final : XDR::Message<Master_GuildWar, 256688906> {
  std::int32_t AttackCount{};
  std::int32_t AttackTime{};
  std::int32_t GuildWarTimeMax{};
  std::int32_t Open_Mon{};
  std::int32_t Open_Tue{};
  std::int32_t Open_Wed{};
  std::int32_t Open_Thu{};
  std::int32_t Open_Fri{};
  std::int32_t Open_Sat{};
  std::int32_t Open_Sun{};
  std::int32_t StartTime{};
  std::int32_t EndTime{};
  XDR_FIELDS(AttackCount, AttackTime, GuildWarTimeMax, Open_Mon, Open_Tue, Open_Wed, Open_Thu, Open_Fri, Open_Sat,
             Open_Sun, StartTime, EndTime)
};

struct Master_GuildWars final : XDR::Message<Master_GuildWars, 17724298> {
  std::vector<Master_GuildWar> Data;
  XDR_FIELDS(Data)
};

struct GuildWarMasterDataResponse final : XDR::Message<GuildWarMasterDataResponse, 52975578> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_GuildWars Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct GuildWarMasterDataRequest final : XDR::Message<GuildWarMasterDataRequest, 55802682> {
  using Response = GuildWarMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_ChatServer final : XDR::Message<Master_ChatServer, 185233290> {
  std::string Address;
  std::string Port;
  std::int32_t Channel_Start{};
  std::int32_t Channel_End{};
  XDR_FIELDS(Address, Port, Channel_Start, Channel_End)
};

struct Master_ChatServers final : XDR::Message<Master_ChatServers, 18285978> {
  std::vector<Master_ChatServer> Data;
  XDR_FIELDS(Data)
};

}  // namespace talvora
