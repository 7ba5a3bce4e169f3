#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Battles.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/protocol/messages/records/Maps.hpp"
#include "client/protocol/messages/records/Village.hpp"

namespace talvora {

struct BirdCoolTimeResponse final : XDR::Message<BirdCoolTimeResponse, 233926458> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t CoolTime_Bird1{};  // start of the cool time, Unix milliseconds
  std::int64_t CoolTime_Bird2{};  // start of the cool time, Unix milliseconds
  std::int64_t CoolTime_Bird3{};
  std::int64_t CoolTime_Bird4{};
  std::int64_t CoolTime_Bird5{};
  std::int64_t CoolTime_Bird6{};
  std::int64_t CoolTime_Bird7{};
  std::int64_t CoolTime_Bird8{};
  std::int64_t CoolTime_Bird9{};
  XDR_FIELDS(ResultCode, ErrorMessage, CoolTime_Bird1, CoolTime_Bird2, CoolTime_Bird3, CoolTime_Bird4, CoolTime_Bird5,
             CoolTime_Bird6, CoolTime_Bird7, CoolTime_Bird8, CoolTime_Bird9)
};

struct BirdCoolTimeRequest final : XDR::Message<BirdCoolTimeRequest, 228807194> {
  using Response = BirdCoolTimeResponse;
  XDR_FIELDS()
};

struct BuildingDataResponse final : XDR::Message<BuildingDataResponse, 179157274> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_Building> BuildingList;
  std::vector<Proto_BushItemBox> BushItemBoxList;
  XDR_FIELDS(ResultCode, ErrorMessage, BuildingList, BushItemBoxList)
};

struct BuildingDataRequest final : XDR::Message<BuildingDataRequest, 186761242> {
  using Response = BuildingDataResponse;
  XDR_FIELDS()
};

struct BushDataResponse final : XDR::Message<BushDataResponse, 4981034> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<std::uint16_t> Bushes;
  XDR_FIELDS(ResultCode, ErrorMessage, Bushes)
};

struct BushDataRequest final : XDR::Message<BushDataRequest, 2617434> {
  using Response = BushDataResponse;
  XDR_FIELDS()
};

struct FunctionPriceValueResponse final : XDR::Message<FunctionPriceValueResponse, 88354218> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_FunctionPriceValue> Values;
  XDR_FIELDS(ResultCode, ErrorMessage, Values)
};

struct FunctionPriceValueRequest final : XDR::Message<FunctionPriceValueRequest, 265954810> {
  using Response = FunctionPriceValueResponse;
  XDR_FIELDS()
};

struct GetAlllCartListResponse final : XDR::Message<GetAlllCartListResponse, 37847658> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_Cart> Carts;
  std::vector<Proto_CartLoaded> Loadeds;
  XDR_FIELDS(ResultCode, ErrorMessage, Carts, Loadeds)
};

struct GetAllCartListRequest final : XDR::Message<GetAllCartListRequest, 229582810> {
  using Response = GetAlllCartListResponse;
  XDR_FIELDS()
};

struct InventoryDataResponse final : XDR::Message<InventoryDataResponse, 48368698> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_UserInventoryItem> MaterialList;
  std::vector<Proto_UserInventoryItem> ProductList;
  std::vector<Proto_UserInventoryItem> ItemList;
  XDR_FIELDS(ResultCode, ErrorMessage, MaterialList, ProductList, ItemList)
};

struct InventoryDataRequest final : XDR::Message<InventoryDataRequest, 233138698> {
  using Response = InventoryDataResponse;
  XDR_FIELDS()
};

struct ItemMakeListResponse final : XDR::Message<ItemMakeListResponse, 132677066> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_ItemMake> ItemMakeList;
  std::vector<Proto_ItemComplete> ItemCompleteList;
  XDR_FIELDS(ResultCode, ErrorMessage, ItemMakeList, ItemCompleteList)
};

struct ItemMakeListRequest final : XDR::Message<ItemMakeListRequest, 257057418> {
  using Response = ItemMakeListResponse;
  std::int32_t CurrentTime{};
  XDR_FIELDS(CurrentTime)
};

struct MapDataResponse final : XDR::Message<MapDataResponse, 262474794> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Maps Maps;
  XDR_FIELDS(ResultCode, ErrorMessage, Maps)
};

struct MapDataRequest final : XDR::Message<MapDataRequest, 136527690> {
  using Response = MapDataResponse;
  XDR_FIELDS()
};

struct MarketResultValueResponse final : XDR::Message<MarketResultValueResponse, 265290810> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t MarketId{};    // 0 or 9999 if no market is open
  std::int32_t MarketTime{};  // Unix seconds
  std::int32_t MarketTodayCount{};
  XDR_FIELDS(ResultCode, ErrorMessage, MarketId, MarketTime, MarketTodayCount)
};

struct MarketResultValueRequest final : XDR::Message<MarketResultValueRequest, 197906330> {
  using Response = MarketResultValueResponse;
  XDR_FIELDS()
};

struct PiggyDataResponse final : XDR::Message<PiggyDataResponse, 25052218> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_Piggy> BabyList;
  std::vector<Proto_Piggy> CollectList;
  std::vector<Proto_Piggy> MakeList;
  std::vector<Proto_PiggyGrowUp> GrowUpList;
  XDR_FIELDS(ResultCode, ErrorMessage, BabyList, CollectList, MakeList, GrowUpList)
};

struct PiggyDataRequest final : XDR::Message<PiggyDataRequest, 24482090> {
  using Response = PiggyDataResponse;
  XDR_FIELDS()
};

struct QueryDungeonListResponse final : XDR::Message<QueryDungeonListResponse, 75447850> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_Dungeon> dungeonlist;
  XDR_FIELDS(ResultCode, ErrorMessage, dungeonlist)
};

struct QueryDungeonListRequest final : XDR::Message<QueryDungeonListRequest, 32796762> {
  using Response = QueryDungeonListResponse;
  XDR_FIELDS()
};

struct QueryMapInformationResponse final : XDR::Message<QueryMapInformationResponse, 103780810> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_WorkPiggy> Piggies;
  std::vector<Proto_MapResourceInfoEx> Resources;
  XDR_FIELDS(ResultCode, ErrorMessage, Piggies, Resources)
};

struct QueryMapInformationRequest final : XDR::Message<QueryMapInformationRequest, 117725962> {
  using Response = QueryMapInformationResponse;
  std::int32_t CurrentTime{};
  XDR_FIELDS(CurrentTime)
};

struct ShopPurchaseListResponse final : XDR::Message<ShopPurchaseListResponse, 75817818> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_ShopPurchaseInfo> ShopPurchaseData;
  XDR_FIELDS(ResultCode, ErrorMessage, ShopPurchaseData)
};

struct ShopPurchaseListRequest final : XDR::Message<ShopPurchaseListRequest, 231599658> {
  using Response = ShopPurchaseListResponse;
  XDR_FIELDS()
};

struct UnitDataResponse final : XDR::Message<UnitDataResponse, 198982330> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_Unit> UnitList;
  XDR_FIELDS(ResultCode, ErrorMessage, UnitList)
};

struct UnitDataRequest final : XDR::Message<UnitDataRequest, 69642698> {
  using Response = UnitDataResponse;
  XDR_FIELDS()
};

struct UnitMakeListResponse final : XDR::Message<UnitMakeListResponse, 164327354> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_UnitMake> UnitMakeList;
  std::vector<Proto_UnitComplete> UnitCompleteList;
  XDR_FIELDS(ResultCode, ErrorMessage, UnitMakeList, UnitCompleteList)
};

struct UnitMakeListRequest final : XDR::Message<UnitMakeListRequest, 188508938> {
  using Response = UnitMakeListResponse;
  std::int32_t Time{};
  XDR_FIELDS(Time)
};

struct UserBuffDataResponse final : XDR::Message<UserBuffDataResponse, 73465930> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_Buff> Buffs;
  XDR_FIELDS(ResultCode, ErrorMessage, Buffs)
};

struct UserBuffDataRequest final : XDR::Message<UserBuffDataRequest, 266728138> {
  using Response = UserBuffDataResponse;
  XDR_FIELDS()
};

struct UserDataResponse final : XDR::Message<UserDataResponse, 72407722> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t MemberNo{};
  std::int32_t Level{};
  std::int32_t Exp{};
  std::int64_t Gold{};
  std::int32_t Gem{};
  std::int32_t BottleExp{};
  std::int32_t FriendPoint{};
  std::string JoinedGuild;  // GUID; empty if the player has no guild
  std::int32_t GuildBoxes{};
  std::int32_t CartId{};
  std::int32_t DriverId{};
  bool PendingGuildApplication{};
  bool WeeklyReward{};
  bool WeeklyDayReward{};
  bool MasterDayReward{};
  std::int32_t WorldIndex{};
  std::string Nickname;
  std::string ChatChannel;
  std::int32_t AttendanceCount{};
  std::int32_t LastAttendanceTime{};  // Unix seconds
  std::int32_t LastConnectTime{};
  std::int64_t CreateTime{};
  std::int32_t PlayerIcon{};
  std::int32_t GambleRemainCount{};
  std::int32_t GambleSuccessiveCount{};
  std::int64_t GambleLastChargeTime{};  // Unix seconds
  std::int64_t DriverSkill_StartTime{};
  std::int64_t DriverSkill_RegenTime{};  // Unix milliseconds
  std::int32_t UnlockPiggy{};
  std::int8_t MaxSlotCount{};
  std::int32_t ChatCount{};
  std::int64_t ChatBanCompleteTime{};        // Unix seconds, 0 if not banned
  std::int64_t ChatReportBanCompleteTime{};  // Unix seconds, 0 if not banned
  std::int8_t StandPush{};                   // 1 if enabled
  std::int8_t GemPush{};
  std::string Nation;
  bool bFirstIAP{};
  std::int8_t EventStart{};
  std::int8_t NewbieQuestRewardReceived{};
  XDR_FIELDS(ResultCode, ErrorMessage, MemberNo, Level, Exp, Gold, Gem, BottleExp, FriendPoint, JoinedGuild, GuildBoxes,
             CartId, DriverId, PendingGuildApplication, WeeklyReward, WeeklyDayReward, MasterDayReward, WorldIndex,
             Nickname, ChatChannel, AttendanceCount, LastAttendanceTime, LastConnectTime, CreateTime, PlayerIcon,
             GambleRemainCount, GambleSuccessiveCount, GambleLastChargeTime, DriverSkill_StartTime,
             DriverSkill_RegenTime, UnlockPiggy, MaxSlotCount, ChatCount, ChatBanCompleteTime,
             ChatReportBanCompleteTime, StandPush, GemPush, Nation, bFirstIAP, EventStart, NewbieQuestRewardReceived)
};

struct UserDataRequest final : XDR::Message<UserDataRequest, 170304778> {
  using Response = UserDataResponse;
  XDR_FIELDS()
};

}  // namespace talvora
