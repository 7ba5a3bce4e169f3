#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_PlayerIcon final : XDR::Message<Master_PlayerIcon, 159128650> {
  std::int32_t Index{};
  std::string IconName;
  XDR_FIELDS(Index, IconName)
};

struct Master_PlayerIcons final : XDR::Message<Master_PlayerIcons, 15536090> {
  std::vector<Master_PlayerIcon> Data;
  XDR_FIELDS(Data)
};

struct Master_PlayerLevel final : XDR::Message<Master_PlayerLevel, 118400922> {
  std::int32_t Level{};
  std::int32_t LevelExp{};
  std::int32_t LevelBottleLevel{};
  std::int32_t LevelLighting{};
  float BirdUpgradeVariable{};
  std::int32_t PiggyBuyPriceType{};
  std::int32_t PiggyBuyPrice{};
  std::int32_t PiggySellPriceType{};
  std::int32_t PiggySellPrice{};
  std::int32_t ShopBuyPriceType{};
  std::int32_t ShopBuyPrice{};
  std::int32_t LevelRequestListMax{};
  std::int32_t GamblePriceType{};
  std::int32_t GamblePrice{};
  std::int32_t DailyQuestMax{};
  std::int32_t MarketOpen{};
  std::int32_t MissionMax{};
  std::int32_t DailyMissionCount{};
  std::int32_t WeeklyMissionCount{};
  std::int32_t FriendMax{};
  std::int32_t FollowerMax{};
  std::int32_t FriendDeleteLimitDaily{};
  std::int32_t LevelExpTotal{};
  XDR_FIELDS(Level, LevelExp, LevelBottleLevel, LevelLighting, BirdUpgradeVariable, PiggyBuyPriceType, PiggyBuyPrice,
             PiggySellPriceType, PiggySellPrice, ShopBuyPriceType, ShopBuyPrice, LevelRequestListMax, GamblePriceType,
             GamblePrice, DailyQuestMax, MarketOpen, MissionMax, DailyMissionCount, WeeklyMissionCount, FriendMax,
             FollowerMax, FriendDeleteLimitDaily, LevelExpTotal)
};

struct Master_PlayerLevels final : XDR::Message<Master_PlayerLevels, 197424458> {
  std::vector<Master_PlayerLevel> Data;
  XDR_FIELDS(Data)
};

struct Master_PlayerSetting final : XDR::Message<Master_PlayerSetting, 25527898> {
  std::int32_t SettingUserLevel{};
  std::int32_t SettingBottleLevel{};
  std::int32_t SettingUnitLevel{};
  std::int32_t SettingDriverLevel{};
  std::int32_t StartGem{};
  std::int32_t StartGoldStar{};
  std::int32_t StartPiggyId{};
  std::int32_t PiggyCount{};
  std::int32_t StartCartPiggyId01{};
  std::int32_t PiggyCount01{};
  std::int32_t StartCartPiggyId02{};
  std::int32_t PiggyCount02{};
  std::int32_t RecomUserLevelMinus{};
  std::int32_t RecomUserLevelPlus{};
  std::int32_t RandomFriendStart{};
  std::int32_t RandomBoxStart{};
  std::int32_t ChatBanSameTextCount{};
  std::int32_t ChatBanTime01{};  // seconds
  std::int32_t ChatBanTimeCount01{};
  std::int32_t ChatBanTime02{};  // seconds
  std::int32_t ChatBanTimeCount02{};
  std::int32_t ChatBanReportCount{};
  std::int32_t ChatBanReportMax{};
  std::int32_t ChatBanWaitTime{};
  std::int32_t ChatBanResetTime{};  // seconds
  std::int32_t FriendshipVisitSelf{};
  std::int32_t FriendshipVisitFriend{};
  std::int32_t FriendshipGemSendSelf{};
  std::int32_t FriendshipGemSendFriend{};
  std::int32_t FriendshipItemBuySelf{};
  std::int32_t FriendshipItemBuyFriend{};
  std::int32_t FriendshipFPSendSelf{};
  std::int32_t FriendshipFPSendFriend{};
  std::int32_t PiggyCaptureRate{};
  std::string InappCancelRight;
  std::int32_t FirstBuyValue{};  // bonus in percent
  std::int32_t NewbieQuestTime{};
  std::int32_t NewbieQuestCartId{};
  std::string TreasureBoxFileName;
  XDR_FIELDS(SettingUserLevel, SettingBottleLevel, SettingUnitLevel, SettingDriverLevel, StartGem, StartGoldStar,
             StartPiggyId, PiggyCount, StartCartPiggyId01, PiggyCount01, StartCartPiggyId02, PiggyCount02,
             RecomUserLevelMinus, RecomUserLevelPlus, RandomFriendStart, RandomBoxStart, ChatBanSameTextCount,
             ChatBanTime01, ChatBanTimeCount01, ChatBanTime02, ChatBanTimeCount02, ChatBanReportCount, ChatBanReportMax,
             ChatBanWaitTime, ChatBanResetTime, FriendshipVisitSelf, FriendshipVisitFriend, FriendshipGemSendSelf,
             FriendshipGemSendFriend, FriendshipItemBuySelf, FriendshipItemBuyFriend, FriendshipFPSendSelf,
             FriendshipFPSendFriend, PiggyCaptureRate, InappCancelRight, FirstBuyValue, NewbieQuestTime,
             NewbieQuestCartId, TreasureBoxFileName)
};

struct Master_PlayerSettings final : XDR::Message<Master_PlayerSettings, 161861738> {
  std::vector<Master_PlayerSetting> Data;
  XDR_FIELDS(Data)
};

struct Master_Push final : XDR::Message<Master_Push, 184953434> {
  std::int32_t Id{};
  std::int32_t Type{};  // the sender: 1 client, 2 server, 3 publisher
  std::string Title;
  std::string Title_KOR;
  std::string Title_ENG;
  std::string Title_JPN;
  std::string Title_CHN;
  std::string Text;
  std::string Text_KOR;
  std::string Text_ENG;
  std::string Text_JPN;
  std::string Text_CHN;
  std::string OptionName;
  std::string ToolTip;
  XDR_FIELDS(Id, Type, Title, Title_KOR, Title_ENG, Title_JPN, Title_CHN, Text, Text_KOR, Text_ENG, Text_JPN, Text_CHN,
             OptionName, ToolTip)
};

struct Master_Pushs final : XDR::Message<Master_Pushs, 219331034> {
  std::vector<Master_Push> Data;
  XDR_FIELDS(Data)
};

struct Master_Ranking final : XDR::Message<Master_Ranking, 52729210> {
  std::int32_t Active{};  // 1 if active
  std::int32_t Index{};
  std::int32_t Type{};  // 1 collect, 2 investment, 3 manufacture, 4 battle
  std::int32_t Point01{};
  std::int32_t Point02{};
  std::int32_t Point03{};
  std::string StartDate;
  std::string StartTime;  // HH:mm:ss
  std::string EndTime;    // HH:mm:ss
  std::int32_t Period{};
  std::string IconName;
  std::string Text;
  XDR_FIELDS(Active, Index, Type, Point01, Point02, Point03, StartDate, StartTime, EndTime, Period, IconName, Text)
};

struct Master_Rankings final : XDR::Message<Master_Rankings, 13408330> {
  std::vector<Master_Ranking> Data;
  XDR_FIELDS(Data)
};

struct Master_Reward final : XDR::Message<Master_Reward, 214289258> {
  std::int32_t Active{};  // 0 if inactive
  std::int32_t Index{};
  std::string Name;
  std::int32_t Category{};  // a RewardCategory
  std::int32_t Type{};      // for rankings: 1 only rank Start, 2 ranks from Start to End, 3 Start to End in percent
  std::int32_t Start{};
  std::int32_t End{};
  std::int32_t MailKind{};
  float TaxReduction{};
  float FeeItemReduction{};
  float FeePiggyReduction{};
  std::int32_t RewardType01{};  // a RewardType
  std::int32_t RewardIndex01{};
  std::int32_t RewardCount01{};
  std::int32_t RewardType02{};  // a RewardType
  std::int32_t RewardIndex02{};
  std::int32_t RewardCount02{};
  std::int32_t RewardType03{};
  std::int32_t RewardIndex03{};
  std::int32_t RewardCount03{};
  XDR_FIELDS(Active, Index, Name, Category, Type, Start, End, MailKind, TaxReduction, FeeItemReduction,
             FeePiggyReduction, RewardType01, RewardIndex01, RewardCount01, RewardType02, RewardIndex02, RewardCount02,
             RewardType03, RewardIndex03, RewardCount03)
};

struct Master_Rewards final : XDR::Message<Master_Rewards, 21920954> {
  std::vector<Master_Reward> Data;
  XDR_FIELDS(Data)
};

struct Master_RollingTip final : XDR::Message<Master_RollingTip, 145315786> {
  std::int32_t Id{};
  std::int32_t LevelMin{};  // below 1 for no limit
  std::int32_t LevelMax{};  // below 1 for no limit
  std::int32_t Mytown{};    // 1 to show the tip in the home village; the next five fields are for other places
  std::int32_t Friendstown{};
  std::int32_t World{};
  std::int32_t Dungeon{};
  std::int32_t Normal{};
  std::int32_t Guild{};
  std::string Text;
  XDR_FIELDS(Id, LevelMin, LevelMax, Mytown, Friendstown, World, Dungeon, Normal, Guild, Text)
};

struct Master_RollingTips final : XDR::Message<Master_RollingTips, 75538426> {
  std::vector<Master_RollingTip> Data;
  XDR_FIELDS(Data)
};

struct MasterPlayerIconResponse final : XDR::Message<MasterPlayerIconResponse, 44737098> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_PlayerIcons Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterPlayerIconRequest final : XDR::Message<MasterPlayerIconRequest, 71751882> {
  using Response = MasterPlayerIconResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct PlayerLevelMasterDataResponse final : XDR::Message<PlayerLevelMasterDataResponse, 92601626> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_PlayerLevels Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct PlayerLevelMasterDataRequest final : XDR::Message<PlayerLevelMasterDataRequest, 234319322> {
  using Response = PlayerLevelMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct PlayerSettingMasterDataResponse final : XDR::Message<PlayerSettingMasterDataResponse, 212785226> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_PlayerSettings Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct PlayerSettingMasterDataRequest final : XDR::Message<PlayerSettingMasterDataRequest, 176261098> {
  using Response = PlayerSettingMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct PushMasterDataResponse final : XDR::Message<PushMasterDataResponse, 125163146> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Pushs Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct PushMasterDataRequest final : XDR::Message<PushMasterDataRequest, 32727402> {
  using Response = PushMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct RankingMasterDataResponse final : XDR::Message<RankingMasterDataResponse, 65235658> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Rankings Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct RankingMasterDataRequest final : XDR::Message<RankingMasterDataRequest, 183198378> {
  using Response = RankingMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct RewardMasterDataResponse final : XDR::Message<RewardMasterDataResponse, 151886650> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Rewards Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct RewardMasterDataRequest final : XDR::Message<RewardMasterDataRequest, 17522490> {
  using Response = RewardMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct RollingTipResponse final : XDR::Message<RollingTipResponse, 229721770> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_RollingTips Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct RollingTipRequest final : XDR::Message<RollingTipRequest, 69164490> {
  using Response = RollingTipResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
