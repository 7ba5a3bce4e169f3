#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_Function final : XDR::Message<Master_Function, 135808074> {
  std::int32_t Id{};       // 1 sends out all piggies, 2 recalls them, 3 makes the cart faster
  std::int32_t Value01{};  // how many seconds the cart is faster
  std::int32_t Value02{};
  std::int32_t BuffId{};
  std::int32_t ItemId{};
  std::int32_t ItemCount{};
  std::int32_t PriceType01{};
  std::int32_t Price01{};
  std::int32_t PriceCount{};  // uses per day at the first price; further uses cost the second price
  std::int32_t PriceType02{};
  std::int32_t Price02{};
  std::string Text;
  XDR_FIELDS(Id, Value01, Value02, BuffId, ItemId, ItemCount, PriceType01, Price01, PriceCount, PriceType02, Price02,
             Text)
};

struct Master_Functions final : XDR::Message<Master_Functions, 181274538> {
  std::vector<Master_Function> Data;
  XDR_FIELDS(Data)
};

struct FunctionMasterDataResponse final : XDR::Message<FunctionMasterDataResponse, 172985530> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Functions Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct FunctionMasterDataRequest final : XDR::Message<FunctionMasterDataRequest, 26737258> {
  using Response = FunctionMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_Gamble final : XDR::Message<Master_Gamble, 44354554> {
  std::int32_t Count{};
  std::int32_t ChargeTime{};  // seconds until the player gets another try
  std::int32_t PriceType{};
  std::int32_t Price{};
  std::int32_t ChoiceTime{};
  std::int32_t NormalPoint{};
  std::int32_t LimitPointMin{};
  std::int32_t LimitPointMax{};
  std::int32_t PointReset{};
  std::int32_t BonusValue01{};
  std::int32_t BonusValue02{};
  std::int32_t BonusValue03{};
  std::int32_t BonusValue04{};
  std::int32_t BonusValue05{};
  std::string Text01;
  std::string Text02;
  std::string Text03;
  XDR_FIELDS(Count, ChargeTime, PriceType, Price, ChoiceTime, NormalPoint, LimitPointMin, LimitPointMax, PointReset,
             BonusValue01, BonusValue02, BonusValue03, BonusValue04, BonusValue05, Text01, Text02, Text03)
};

struct Master_Gambles final : XDR::Message<Master_Gambles, 83428106> {
  std::vector<Master_Gamble> Data;
  XDR_FIELDS(Data)
};

struct GambleMasterDataResponse final : XDR::Message<GambleMasterDataResponse, 226921002> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Gambles Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct GambleMasterDataRequest final : XDR::Message<GambleMasterDataRequest, 102305066> {
  using Response = GambleMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_ItemGroup final : XDR::Message<Master_ItemGroup, 158361738> {
  std::int32_t ItemGroupId{};
  std::string ItemGroupName;
  std::string ItemGroupFileName;
  std::string Unit;
  XDR_FIELDS(ItemGroupId, ItemGroupName, ItemGroupFileName, Unit)
};

struct Master_ItemGroups final : XDR::Message<Master_ItemGroups, 229389850> {
  std::vector<Master_ItemGroup> Data;
  XDR_FIELDS(Data)
};

struct ItemGroupMasterDataResponse final : XDR::Message<ItemGroupMasterDataResponse, 51071674> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_ItemGroups Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct ItemGroupMasterDataRequest final : XDR::Message<ItemGroupMasterDataRequest, 120241802> {
  using Response = ItemGroupMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_Item final : XDR::Message<Master_Item, 151771898> {
  std::int32_t Active{};  // 0 if inactive
  std::int32_t ItemId{};
  std::string Name;
  std::int32_t ItemGroupId{};
  std::int32_t ItemType{};  // 1 material, 2 product, 3 disposable
  std::int32_t Grade{};     // 1 normal, 2 rare, 3 unique
  std::int32_t Limit{};
  std::int32_t Trade{};
  std::int32_t Sell{};
  std::int32_t Price_Sell{};
  std::int32_t Quest{};  // 1 for a quest item
  std::int32_t ItemLevelLimit{};
  std::int32_t BuildingLevel{};
  std::int32_t Material{};          // 1 if the item can be manufactured
  std::int32_t MaterialItemId01{};  // a material, 0 for none
  std::int32_t MaterialCount01{};
  std::int32_t MaterialItemId02{};
  std::int32_t MaterialCount02{};
  std::int32_t MaterialItemId03{};
  std::int32_t MaterialCount03{};
  std::int32_t MaterialItemId04{};
  std::int32_t MaterialCount04{};
  std::int32_t MakingPriceType{};
  std::int32_t MakingPrice{};
  std::int32_t Time{};  // manufacturing time in seconds
  std::int32_t Complete_Price{};
  std::string Desc;
  std::int32_t Value{};
  std::string FileName;
  std::int32_t Gem{};
  std::int32_t Exp{};
  std::int32_t RewardExp{};
  std::int32_t StandPrice_Min{};
  std::int32_t StandPrice_Max{};
  XDR_FIELDS(Active, ItemId, Name, ItemGroupId, ItemType, Grade, Limit, Trade, Sell, Price_Sell, Quest, ItemLevelLimit,
             BuildingLevel, Material, MaterialItemId01, MaterialCount01, MaterialItemId02, MaterialCount02,
             MaterialItemId03, MaterialCount03, MaterialItemId04, MaterialCount04, MakingPriceType, MakingPrice, Time,
             Complete_Price, Desc, Value, FileName, Gem, Exp, RewardExp, StandPrice_Min, StandPrice_Max)
};

struct Master_Items final : XDR::Message<Master_Items, 188846666> {
  std::vector<Master_Item> Data;
  XDR_FIELDS(Data)
};

struct ItemMasterDataResponse final : XDR::Message<ItemMasterDataResponse, 148973818> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Items Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct ItemMasterDataRequest final : XDR::Message<ItemMasterDataRequest, 71524554> {
  using Response = ItemMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_GambleRatio final : XDR::Message<Master_GambleRatio, 9615962> {
  std::int32_t PlayerPointMin{};
  std::int32_t PlayerPointMax{};
  std::int32_t Ratio0{};
  std::int32_t Ratio1{};
  std::int32_t Ratio2{};
  std::int32_t Ratio3{};
  XDR_FIELDS(PlayerPointMin, PlayerPointMax, Ratio0, Ratio1, Ratio2, Ratio3)
};

struct Master_GambleRatios final : XDR::Message<Master_GambleRatios, 266427786> {
  std::vector<Master_GambleRatio> Data;
  XDR_FIELDS(Data)
};

struct Master_GambleScore final : XDR::Message<Master_GambleScore, 31667098> {
  std::int32_t Score{};
  std::int32_t RewardVariation{};
  std::int32_t Reward{};
  std::int32_t PointVariation{};
  std::int32_t Point{};
  XDR_FIELDS(Score, RewardVariation, Reward, PointVariation, Point)
};

struct Master_GambleScores final : XDR::Message<Master_GambleScores, 39698442> {
  std::vector<Master_GambleScore> Data;
  XDR_FIELDS(Data)
};

}  // namespace talvora
