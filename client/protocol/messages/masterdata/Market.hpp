#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_MarketItem final : XDR::Message<Master_MarketItem, 41495226> {
  std::int32_t Active{};  // 0 if inactive
  std::int32_t ItemId{};
  std::string Name;
  std::int32_t ItemGroupId{};
  std::string MarketId;  // ids separated by ;
  std::int32_t Supply_Default{};
  std::int32_t Demand_Default{};
  std::string FileName;
  XDR_FIELDS(Active, ItemId, Name, ItemGroupId, MarketId, Supply_Default, Demand_Default, FileName)
};

struct Master_MarketItems final : XDR::Message<Master_MarketItems, 146961738> {
  std::vector<Master_MarketItem> Data;
  XDR_FIELDS(Data)
};

struct MarketItemMasterDataResponse final : XDR::Message<MarketItemMasterDataResponse, 56781610> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_MarketItems Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MarketItemMasterDataRequest final : XDR::Message<MarketItemMasterDataRequest, 255798346> {
  using Response = MarketItemMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_MarketOpen final : XDR::Message<Master_MarketOpen, 108278218> {
  std::int32_t MarketId{};
  float OpenRatio{};
  std::int32_t OpenItemGroupId{};
  std::int32_t Time{};         // seconds that the market stays open
  std::int32_t PriceChange{};  // seconds between price changes
  float Default_Tax_Market{};  // fraction of the price
  std::int32_t ItemId{};       // spent to open the market, 0 for none
  XDR_FIELDS(MarketId, OpenRatio, OpenItemGroupId, Time, PriceChange, Default_Tax_Market, ItemId)
};

struct Master_MarketOpens final : XDR::Message<Master_MarketOpens, 1134874> {
  std::vector<Master_MarketOpen> Data;
  XDR_FIELDS(Data)
};

struct MarketOpenMasterDataResponse final : XDR::Message<MarketOpenMasterDataResponse, 61178282> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_MarketOpens Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MarketOpenMasterDataRequest final : XDR::Message<MarketOpenMasterDataRequest, 15709978> {
  using Response = MarketOpenMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_Shop final : XDR::Message<Master_Shop, 249828698> {
  std::int32_t Active{};  // 0 if inactive
  std::int32_t ShopId{};
  std::string ProductName;
  std::string Desc1;
  std::string Desc2;
  std::int32_t Category{};  // 1 gem, 2 item, 3 event
  std::int32_t Type{};      // limit: 1 none, 2 daily, 3 cool time, 4 event, 5 period, 6 weekly
  std::int32_t TypeValue01{};
  std::int32_t TypeValue02{};
  std::int32_t Priority{};
  std::int32_t InApp{};  // 1 if the entry costs real money
  std::string ProductID_IOS;
  std::string ProductID_AOS;
  std::int32_t PriceKor{};
  float PriceUsa{};
  std::int32_t PriceType{};
  std::int32_t PlayerLevelPriceChange{};
  std::int32_t Price{};
  std::int32_t ItemId{};  // unless 0, the player pays with this item
  std::int32_t ItemCount{};
  std::int32_t KeyItemId{};    // the item that decides who can see the entry, 0 for none
  std::int32_t KeyPriority{};  // 1 hides the entry from players with KeyItemId, 2 from players without it
  std::int32_t PlayerLevel{};
  std::int32_t Function{};
  std::int32_t FunctionType{};
  std::int32_t FunctionValueLimit{};
  std::int32_t FunctionValue{};
  std::int32_t RewardType{};
  std::int32_t RewardId{};
  std::int32_t RewardCount{};
  std::int32_t BonusRewardType01{};
  std::int32_t BonusRewardId01{};
  std::int32_t BonusRewardCount01{};
  std::int32_t BonusRewardType02{};
  std::int32_t BonusRewardId02{};
  std::int32_t BonusRewardCount02{};
  std::int32_t BonusRewardType03{};
  std::int32_t BonusRewardId03{};
  std::int32_t BonusRewardCount03{};
  std::int32_t BonusRewardType04{};
  std::int32_t BonusRewardId04{};
  std::int32_t BonusRewardCount04{};
  std::int32_t BonusRewardType05{};
  std::int32_t BonusRewardId05{};
  std::int32_t BonusRewardCount05{};
  std::int32_t BonusRewardType06{};
  std::int32_t BonusRewardId06{};
  std::int32_t BonusRewardCount06{};
  std::int32_t BonusRewardType07{};
  std::int32_t BonusRewardId07{};
  std::int32_t BonusRewardCount07{};
  std::int32_t Tag{};  // 1 new, 2 limited, 3 best, 4 popular
  std::int32_t ShopNMark{};
  std::string AlarmIcon;
  std::int32_t AlarmPriority{};
  std::int32_t Event{};
  std::string EventDesc;
  std::string EventStart;
  std::string EventEnd;
  std::int32_t EffectType{};
  std::string FileName;
  std::int32_t FirstBonus{};
  std::string FirstBonusDesc1;
  std::string FirstBonusDesc2;
  XDR_FIELDS(Active, ShopId, ProductName, Desc1, Desc2, Category, Type, TypeValue01, TypeValue02, Priority, InApp,
             ProductID_IOS, ProductID_AOS, PriceKor, PriceUsa, PriceType, PlayerLevelPriceChange, Price, ItemId,
             ItemCount, KeyItemId, KeyPriority, PlayerLevel, Function, FunctionType, FunctionValueLimit, FunctionValue,
             RewardType, RewardId, RewardCount, BonusRewardType01, BonusRewardId01, BonusRewardCount01,
             BonusRewardType02, BonusRewardId02, BonusRewardCount02, BonusRewardType03, BonusRewardId03,
             BonusRewardCount03, BonusRewardType04, BonusRewardId04, BonusRewardCount04, BonusRewardType05,
             BonusRewardId05, BonusRewardCount05, BonusRewardType06, BonusRewardId06, BonusRewardCount06,
             BonusRewardType07, BonusRewardId07, BonusRewardCount07, Tag, ShopNMark, AlarmIcon, AlarmPriority, Event,
             EventDesc, EventStart, EventEnd, EffectType, FileName, FirstBonus, FirstBonusDesc1, FirstBonusDesc2)
};

struct Master_Shops final : XDR::Message<Master_Shops, 219164026> {
  std::vector<Master_Shop> Data;
  XDR_FIELDS(Data)
};

struct ShopMasterDataResponse final : XDR::Message<ShopMasterDataResponse, 55151370> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Shops Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct ShopMasterDataRequest final : XDR::Message<ShopMasterDataRequest, 175336218> {
  using Response = ShopMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
