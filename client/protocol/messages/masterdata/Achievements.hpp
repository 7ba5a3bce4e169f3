#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_Achievement final : XDR::Message<Master_Achievement, 252054842> {
  std::int32_t Active{};  // 1 if active
  std::int32_t Id{};
  std::int32_t Type{};  // 1 daily, 2 weekly, 3 monthly, 4 permanent, 5 beginner
  std::int32_t MissionSubType{};
  std::int32_t MissionGroup{};
  std::string MissionTitle;
  std::string MissionDesc;  // text key; {0} is TargetValue
  std::int32_t LevelConditionMin{};
  std::int32_t LevelConditionMax{};
  std::int32_t Priority{};
  std::int32_t TargetType{};  // the value to count, a GameDataType
  std::int32_t TargetId{};
  std::int32_t TargetValue{};
  std::int32_t RewardType1{};  // a RewardType
  std::int32_t RewardId1{};
  std::int32_t RewardCount1{};
  std::int32_t RewardType2{};  // a RewardType
  std::int32_t RewardId2{};
  std::int32_t RewardCount2{};
  std::string GoogleAchievement;
  XDR_FIELDS(Active, Id, Type, MissionSubType, MissionGroup, MissionTitle, MissionDesc, LevelConditionMin,
             LevelConditionMax, Priority, TargetType, TargetId, TargetValue, RewardType1, RewardId1, RewardCount1,
             RewardType2, RewardId2, RewardCount2, GoogleAchievement)
};

struct Master_Achievements final : XDR::Message<Master_Achievements, 261335738> {
  std::vector<Master_Achievement> Data;
  XDR_FIELDS(Data)
};

struct Master_BlackListWord final : XDR::Message<Master_BlackListWord, 98678346> {
  std::string BlacklistWords_Chat;
  std::string BlacklistWords_Nickname;
  std::string NoUseWords_Nickname;
  XDR_FIELDS(BlacklistWords_Chat, BlacklistWords_Nickname, NoUseWords_Nickname)
};

struct Master_SocialAction final : XDR::Message<Master_SocialAction, 37100298> {
  std::int32_t SocialActionType{};  // 1 gem, 2 piggy, 3 friend point, 4 stamp
  std::int32_t ReceiveLimitDaily{};
  std::int32_t GiveLimitDaily{};
  std::int32_t RewardSelfTypeBF{};
  std::int32_t RewardSelfIdBF{};
  std::int32_t RewardSelfCountBF{};
  std::int32_t RewardSelfTypeF{};
  std::int32_t RewardSelfIdF{};
  std::int32_t RewardSelfCountF{};
  std::int32_t RewardSelfTypeNF{};
  std::int32_t RewardSelfIdNF{};
  std::int32_t RewardSelfCountNF{};
  std::int32_t RewardOtherTypeBF{};
  std::int32_t RewardOtherIdBF{};
  std::int32_t RewardOtherCountBF{};
  std::int32_t RewardOtherTypeF{};
  std::int32_t RewardOtherIdF{};
  std::int32_t RewardOtherCountF{};
  std::int32_t RewardOtherTypeNF{};
  std::int32_t RewardOtherIdNF{};
  std::int32_t RewardOtherCountNF{};
  XDR_FIELDS(SocialActionType, ReceiveLimitDaily, GiveLimitDaily, RewardSelfTypeBF, RewardSelfIdBF, RewardSelfCountBF,
             RewardSelfTypeF, RewardSelfIdF, RewardSelfCountF, RewardSelfTypeNF, RewardSelfIdNF, RewardSelfCountNF,
             RewardOtherTypeBF, RewardOtherIdBF, RewardOtherCountBF, RewardOtherTypeF, RewardOtherIdF,
             RewardOtherCountF, RewardOtherTypeNF, RewardOtherIdNF, RewardOtherCountNF)
};

struct Master_SocialActions final : XDR::Message<Master_SocialActions, 167537386> {
  std::vector<Master_SocialAction> Data;
  XDR_FIELDS(Data)
};

struct Master_Stand final : XDR::Message<Master_Stand, 64130570> {
  std::int32_t SlotCount{};
  std::int32_t SlotMax{};
  std::int32_t SlotAddPriceType{};
  std::int32_t SlotAddPrice{};
  std::int32_t SlotAddPriceValue{};
  std::int32_t SellCancelPrice{};
  std::int64_t SystemUserID{};
  std::int32_t AdvertiseSellRate{};  // percent of the price that the seller receives
  std::int32_t AdvertiseBuyRate{};   // percent of the price that the buyer pays
  std::int32_t AdvertiseTime{};      // seconds
  std::int32_t NoAdDisplayTime{};
  std::int32_t NewspaperRefresh{};  // seconds
  XDR_FIELDS(SlotCount, SlotMax, SlotAddPriceType, SlotAddPrice, SlotAddPriceValue, SellCancelPrice, SystemUserID,
             AdvertiseSellRate, AdvertiseBuyRate, AdvertiseTime, NoAdDisplayTime, NewspaperRefresh)
};

struct Master_Stands final : XDR::Message<Master_Stands, 5294282> {
  std::vector<Master_Stand> Data;
  XDR_FIELDS(Data)
};

struct Master_Store final : XDR::Message<Master_Store, 231259754> {
  std::int32_t ID{};
  std::int32_t Type{};  // 0 none, 1 default, 2 time event
  float FeeItem{};
  float FeePiggy{};
  std::int32_t StartTime{};
  std::int32_t EndTime{};
  std::int32_t Open_Mon{};
  std::int32_t Open_Tue{};
  std::int32_t Open_Wed{};
  std::int32_t Open_Thu{};
  std::int32_t Open_Fri{};
  std::int32_t Open_Sat{};
  std::int32_t Open_Sun{};
  std::string Text01;
  std::string Text02;
  std::string Text03;
  std::string Text04;
  XDR_FIELDS(ID, Type, FeeItem, FeePiggy, StartTime, EndTime, Open_Mon, Open_Tue, Open_Wed, Open_Thu, Open_Fri,
             Open_Sat, Open_Sun, Text01, Text02, Text03, Text04)
};

struct Master_Stores final : XDR::Message<Master_Stores, 195996858> {
  std::vector<Master_Store> Data;
  XDR_FIELDS(Data)
};

struct MasterAchievementResponse final : XDR::Message<MasterAchievementResponse, 50227242> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Achievements Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterAchievementRequest final : XDR::Message<MasterAchievementRequest, 76353770> {
  using Response = MasterAchievementResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct MasterSocialActionResponse final : XDR::Message<MasterSocialActionResponse, 148949402> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_SocialActions Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterSocialActionRequest final : XDR::Message<MasterSocialActionRequest, 137497194> {
  using Response = MasterSocialActionResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct StandMasterDataResponse final : XDR::Message<StandMasterDataResponse, 231212410> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Stands Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct StandMasterDataRequest final : XDR::Message<StandMasterDataRequest, 214891050> {
  using Response = StandMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct StoreMasterDataResponse final : XDR::Message<StoreMasterDataResponse, 35873962> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Stores Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct StoreMasterDataRequest final : XDR::Message<StoreMasterDataRequest, 10417562> {
  using Response = StoreMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
