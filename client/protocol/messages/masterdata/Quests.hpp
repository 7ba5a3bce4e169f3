#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/masterdata/Achievements.hpp"

namespace talvora {

struct Master_Help final : XDR::Message<Master_Help, 10193770> {
  std::int32_t Id{};
  std::int32_t Depth1{};
  std::int32_t Depth2{};  // counted from 1
  std::string Category;
  std::string Script;
  XDR_FIELDS(Id, Depth1, Depth2, Category, Script)
};

struct Master_Helps final : XDR::Message<Master_Helps, 46377546> {
  std::vector<Master_Help> Data;
  XDR_FIELDS(Data)
};

struct HelpMasterDataResponse final : XDR::Message<HelpMasterDataResponse, 96675274> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Helps Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct HelpMasterDataRequest final : XDR::Message<HelpMasterDataRequest, 259448426> {
  using Response = HelpMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_Mail final : XDR::Message<Master_Mail, 113921738> {
  std::int32_t MailKind{};  // 1 friend point, 2 bonus, 3 gift, 4 attendance, 5 ranking, 6 services, 7 auth, 8 level-up
  std::int32_t MailType{};
  std::string Title;
  std::string Text;
  std::string Icon01;
  std::string Icon02;
  std::int32_t Tab{};  // 0 friend point, 1 bonus, 2 gift
  XDR_FIELDS(MailKind, MailType, Title, Text, Icon01, Icon02, Tab)
};

struct Master_Mails final : XDR::Message<Master_Mails, 254136890> {
  std::vector<Master_Mail> Data;
  XDR_FIELDS(Data)
};

struct MailMasterDataResponse final : XDR::Message<MailMasterDataResponse, 41050762> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Mails Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MailMasterDataRequest final : XDR::Message<MailMasterDataRequest, 137813274> {
  using Response = MailMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_BlackListWords final : XDR::Message<Master_BlackListWords, 38043034> {
  std::vector<Master_BlackListWord> Data;
  XDR_FIELDS(Data)
};

struct Master_MainUIControl final : XDR::Message<Master_MainUIControl, 108638730> {
  std::int32_t Active{};  // 0 if inactive
  std::int32_t Index{};
  std::int32_t Position{};
  std::int32_t Type{};
  std::int32_t Priority{};
  std::string URL;
  std::int32_t ShopId01{};  // 0 for none
  std::int32_t ShopId02{};
  std::int32_t ShopId03{};
  std::string IconName;
  std::int32_t PopupType{};
  std::string PopupName;
  std::int32_t LevelMin{};
  std::int32_t LevelMax{};
  std::int32_t IOS{};
  std::int32_t AOS{};
  XDR_FIELDS(Active, Index, Position, Type, Priority, URL, ShopId01, ShopId02, ShopId03, IconName, PopupType, PopupName,
             LevelMin, LevelMax, IOS, AOS)
};

struct Master_MainUIControls final : XDR::Message<Master_MainUIControls, 147958698> {
  std::vector<Master_MainUIControl> Data;
  XDR_FIELDS(Data)
};

struct Master_NewbieQuest final : XDR::Message<Master_NewbieQuest, 245851754> {
  std::int32_t Active{};  // 0 if inactive
  std::int32_t Id{};
  std::int32_t MissionSubType{};
  std::int32_t TargetType{};  // the value to count, a GameDataType
  std::int32_t CurrentCount{};
  std::int32_t TargetId{};
  std::int32_t TargetValue{};
  std::int32_t Day{};
  std::int32_t RewardType{};
  std::int32_t RewardId{};
  std::int32_t RewardCount{};
  std::string Title;
  std::string Desc;
  std::string IconName;
  XDR_FIELDS(Active, Id, MissionSubType, TargetType, CurrentCount, TargetId, TargetValue, Day, RewardType, RewardId,
             RewardCount, Title, Desc, IconName)
};

struct Master_NewbieQuests final : XDR::Message<Master_NewbieQuests, 227846874> {
  std::vector<Master_NewbieQuest> Data;
  XDR_FIELDS(Data)
};

struct Master_Notice final : XDR::Message<Master_Notice, 128669674> {
  std::int32_t NoticeID{};
  std::int32_t StartTime{};   // Unix seconds
  std::int32_t EndTime{};     // Unix seconds
  std::int32_t RepeatTime{};  // seconds between two displays
  std::string Notice;
  std::int32_t AdminID{};
  XDR_FIELDS(NoticeID, StartTime, EndTime, RepeatTime, Notice, AdminID)
};

struct Master_Notices final : XDR::Message<Master_Notices, 258190122> {
  std::vector<Master_Notice> Data;
  XDR_FIELDS(Data)
};

struct Master_PeriodEvent final : XDR::Message<Master_PeriodEvent, 29392842> {
  std::int32_t Id{};
  std::int32_t Type{};
  std::string PeriodEventName;
  std::string PeriodEventStartTime;
  std::string PeriodEventEndTime;
  std::int32_t PeriodEventUiImage{};
  std::string PeriodEventMainImage;
  std::int32_t PeriodEventItemType{};
  std::int32_t PeriodEventItemId{};
  std::int32_t PeriodEventItemCount{};
  std::int32_t PeriodEventRewardType{};
  std::int32_t PeriodEventRewardId{};
  std::int32_t PeriodEventRewardCount{};
  std::int32_t PeriodEventAllCount{};
  std::int32_t PeriodEventCount1{};
  std::int32_t PeriodEventType1{};
  std::int32_t PeriodEventRewardId1{};
  std::int32_t PeriodEventRewardCount1{};
  std::int32_t PeriodEventCount2{};
  std::int32_t PeriodEventType2{};
  std::int32_t PeriodEventRewardId2{};
  std::int32_t PeriodEventRewardCount2{};
  std::int32_t PeriodEventCount3{};
  std::int32_t PeriodEventType3{};
  std::int32_t PeriodEventRewardId3{};
  std::int32_t PeriodEventRewardCount3{};
  std::int32_t PeriodEventCount4{};
  std::int32_t PeriodEventType4{};
  std::int32_t PeriodEventRewardId4{};
  std::int32_t PeriodEventRewardCount4{};
  std::int32_t PeriodEventCount5{};
  std::int32_t PeriodEventType5{};
  std::int32_t PeriodEventRewardId5{};
  std::int32_t PeriodEventRewardCount5{};
  XDR_FIELDS(Id, Type, PeriodEventName, PeriodEventStartTime, PeriodEventEndTime, PeriodEventUiImage,
             PeriodEventMainImage, PeriodEventItemType, PeriodEventItemId, PeriodEventItemCount, PeriodEventRewardType,
             PeriodEventRewardId, PeriodEventRewardCount, PeriodEventAllCount, PeriodEventCount1, PeriodEventType1,
             PeriodEventRewardId1, PeriodEventRewardCount1, PeriodEventCount2, PeriodEventType2, PeriodEventRewardId2,
             PeriodEventRewardCount2, PeriodEventCount3, PeriodEventType3, PeriodEventRewardId3,
             PeriodEventRewardCount3, PeriodEventCount4, PeriodEventType4, PeriodEventRewardId4,
             PeriodEventRewardCount4, PeriodEventCount5, PeriodEventType5, PeriodEventRewardId5,
             PeriodEventRewardCount5)
};

struct Master_PeriodEvents final : XDR::Message<Master_PeriodEvents, 38112682> {
  std::vector<Master_PeriodEvent> Data;
  XDR_FIELDS(Data)
};

struct MasterBlackListWordResponse final : XDR::Message<MasterBlackListWordResponse, 54207706> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_BlackListWords Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterBlackListWordRequest final : XDR::Message<MasterBlackListWordRequest, 70875706> {
  using Response = MasterBlackListWordResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct MasterMainUIControlResponse final : XDR::Message<MasterMainUIControlResponse, 161521578> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_MainUIControls Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterMainUIControlRequest final : XDR::Message<MasterMainUIControlRequest, 59031450> {
  using Response = MasterMainUIControlResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct MasterNewbieQuestResponse final : XDR::Message<MasterNewbieQuestResponse, 109295882> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_NewbieQuests Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterNewbieQuestRequest final : XDR::Message<MasterNewbieQuestRequest, 52955386> {
  using Response = MasterNewbieQuestResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct MasterPeriodEventResponse final : XDR::Message<MasterPeriodEventResponse, 19178634> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_PeriodEvents Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterPeriodEventRequest final : XDR::Message<MasterPeriodEventRequest, 177565034> {
  using Response = MasterPeriodEventResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
