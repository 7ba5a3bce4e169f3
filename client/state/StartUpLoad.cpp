/*
 * Defines which requests load the game and how each answer is written to GameData. Each row of the
 * table pairs a function that creates a request with one that casts the answer to the matching
 * response type and passes it to an Apply overload. GameDataManager sends the rows in table order
 * and calls Apply for each successful answer. Some overloads read what earlier ones have stored,
 * so the order of the rows matters. Most of them add to the state and rely on GameData::Init
 * having emptied it.
 */
#include "client/state/StartUpLoad.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/events/EventData.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameData.hpp"
#include "client/state/trade/MarketManager.hpp"

namespace talvora {
namespace {

void Apply(GameData& data, const UserDataResponse& answer) {
  // Checked before anything is stored, so an invalid answer leaves the state as it was.
  RequireValidAnswer(answer.Level > 0);
  data.PlayerData().SetData(answer);

  auto& maps = data.GetMapInfoManager();
  // The player counts as away only if the map exists in the tables and isn't his own village. For
  // an unknown WorldIndex he is therefore placed at home with cart 0, whatever cart the server
  // sent.
  const bool isAway = MapRows().GetMap(answer.WorldIndex) && answer.WorldIndex != MapRows().GetMapMyVillageId();
  maps.SetCurrentMapId(isAway ? answer.WorldIndex : MapRows().GetMapMyVillageId());
  maps.SetCurrentCartId(isAway ? static_cast<std::int16_t>(answer.CartId) : 0);
  maps.SetCartAutoMoveMapChanging(false);
  maps.InitAllResourceRegenCompleteTime();

  data.OnPushSetting(PushId::SellStand, answer.StandPush == 1);
  data.OnPushSetting(PushId::FriendPresent, answer.GemPush == 1);
}

void Apply(GameData& data, const BuildingDataResponse& answer) {
  RequireValidAnswer(!answer.BuildingList.empty());  // every village has buildings
  data.SetBuildingData(answer.BuildingList);
  // Boxes whose UID is already stored are not overwritten, so this relies on the earlier reset.
  data.SetBushItemBoxData(answer.BushItemBoxList);
}

// Must be applied after UserDataResponse, which contains the id of the current cart.
void Apply(GameData& data, const GetAlllCartListResponse& answer) {
  data.SetCarts(answer.Carts);
  for (const Proto_CartLoaded& record : answer.Loadeds) data.SetLoaded(record);
  // Reads the id that the user data has stored, which is 0 when the player is at home.
  data.SetCart(data.GetMapInfoManager().GetCurrentCartId());
}

void Apply(GameData& data, const InventoryDataResponse& answer) {
  auto& items = data.GetItemManager();
  for (const auto& record : answer.MaterialList) items.AddMaterialItem(record.Id, record.Amount, false);
  for (const auto& record : answer.ProductList) items.AddProductItem(record.Id, record.Amount, false);
  for (const auto& record : answer.ItemList) items.SetDisposableItem(record.Id, record.Amount, record.ExpireTime);
}

void Apply(GameData& data, const PiggyDataResponse& answer) {
  auto& piggies = data.GetPiggyManager();
  // All three lists hold the same record type, so one loop handles them. It goes over pointers to
  // avoid copying the lists.
  for (const auto* list : {&answer.BabyList, &answer.CollectList, &answer.MakeList})
    for (const Proto_Piggy& record : *list) piggies.SetPiggyData(record);
  for (const Proto_PiggyGrowUp& growUp : answer.GrowUpList) piggies.AddPiggyGrowUp(growUp);
}

void Apply(GameData& data, const ItemMakeListResponse& answer) {
  auto& items = data.GetItemManager();
  // Both lists are cleared before they are filled, so applying a second answer replaces the jobs
  // instead of mixing old and new ones.
  items.ClearItemMake();
  for (const Proto_ItemMake& job : answer.ItemMakeList) items.SetItemMake(job);
  items.ClearItemComplete();
  for (const Proto_ItemComplete& record : answer.ItemCompleteList) items.SetItemComplete(record);
}

// Creates a record for every bird in the tables, at level 1 if the server didn't send one.
void Apply(GameData& data, const UnitDataResponse& answer) {
  auto& units = data.GetUnitManager();
  for (const Proto_Unit& record : answer.UnitList) units.SetUnit(record);
  // Runs after the server's records are stored, so only birds that are still missing are added.
  // Later code can then find a unit for each id in the tables.
  for (const auto& unit : UnitRows().GetUnitList())
    if (!units.GetUnit(unit->GetId())) units.AddUnit(unit->GetId(), 0, false);
}

void Apply(GameData& data, const UnitMakeListResponse& answer) {
  auto& units = data.GetUnitManager();
  for (const Proto_UnitMake& batch : answer.UnitMakeList) units.SetUnitMake(batch);
  for (const Proto_UnitComplete& record : answer.UnitCompleteList) units.SetUnitComplete(record);
}

// Must be applied after UnitDataResponse, because the cooldown depends on the unit's level.
// Without the units, GetUnit would find nothing and the times would be skipped.
void Apply(GameData& data, const BirdCoolTimeResponse& answer) {
  auto& units = data.GetUnitManager();
  std::int32_t unitId = 0;
  // The position in this list is the unit id: the first value belongs to unit 1 and the ninth to
  // unit 9. Reordering the fields would give birds each other's cooldowns.
  for (const std::int64_t start : {answer.CoolTime_Bird1, answer.CoolTime_Bird2, answer.CoolTime_Bird3,
                                   answer.CoolTime_Bird4, answer.CoolTime_Bird5, answer.CoolTime_Bird6,
                                   answer.CoolTime_Bird7, answer.CoolTime_Bird8, answer.CoolTime_Bird9}) {
    const auto* unit = units.GetUnit(++unitId);
    const auto row = unit ? UnitRows().GetUnitUpgrade(unitId, unit->GetLevel()) : nullptr;
    // Stores the end of the cooldown. The cast keeps the fraction: a start of 90500 becomes 90.5,
    // and with a cooldown of 30 the result is 120.5. Integer division would give 120. Birds
    // without a unit or an upgrade row are left out.
    if (row) units.SetUnitCoolTime(unitId, row->GetCooltime() + static_cast<double>(start) / 1000);
  }
}

void Apply(GameData&, const MarketResultValueResponse& answer) { Markets().SetData(answer); }
void Apply(GameData& data, const QueryFriendListResponse& answer) { data.SetFriendList(answer); }
void Apply(GameData& data, const ShopPurchaseListResponse& answer) { data.SetShopPurchaseInfoData(answer); }
void Apply(GameData& data, const UserBuffDataResponse& answer) { data.PlayerData().SetBuff(answer.Buffs); }

void Apply(GameData& data, const FunctionPriceValueResponse& answer) {
  // A negative LastUseTime is stored as 0.
  for (const Proto_FunctionPriceValue& value : answer.Values)
    data.GetFunctionManager().SetFunctionData(value.FunctionId, value.PriceUseCount, std::max(value.LastUseTime, 0));
}

void Apply(GameData& data, const QueryDungeonListResponse& answer) {
  data.GetDungeonManager().SetDungeons(answer.dungeonlist);
}

void Apply(GameData& data, const MapDataResponse& answer) { data.GetMapInfoManager().SetCartPositions(answer.Maps); }

void Apply(GameData& data, const QueryMapInformationResponse& answer) {
  // Here the time is that of the answer, while RequestMapPiggyResourceData records it when asking.
  data.GetMapInfoManager().SetMapPiggyResourceInfoUpdateTime(Timer::GetUnixTime());
  data.SetMapInformation(answer);
}

// Only adds bushes and never removes one, so the list must have been emptied before.
void Apply(GameData& data, const BushDataResponse& answer) { data.SetUnlockedBushData(answer.Bushes); }
void Apply(GameData& data, const RewardListResponse& answer) { data.SetRewardData(answer); }

void Apply(GameData& data, const GameEventSystem::EventsDataResponse& answer) {
  data.SetGlobalVariables(answer.GlobalVariables);
  data.SetActionHistory(answer.ActionHistory);
  data.SetGameEvents(answer.Events);
}

// Builds the row for one request type. The response type comes from Request::Response and selects
// the Apply overload at compile time, so a new row also needs an overload above.
template <class Request>
StartUpRow MakeStartUpRow() {
  return {
      []() -> MessagePtr {
        auto request = std::make_unique<Request>();
        // Read when the request is created, not when the table is built, because the table is
        // reused for later loads.
        const auto now = static_cast<std::int32_t>(Timer::GetUnixTime());
        // Chosen at compile time by the fields that the request has. CurrentTime comes first, then
        // Time, and a request with neither is sent as it is.
        if constexpr (requires { request->CurrentTime; })
          request->CurrentTime = now;
        else if constexpr (requires { request->Time; })
          request->Time = now;
        return request;
      },
      [](GameData& data, const XDR::IMessage& answer) { Apply(data, *XDR::As<typename Request::Response>(answer)); }};
}

}  // namespace

// The table is built on the first call and lives until the program ends. The callbacks in
// RequestGameData keep references to its rows, so it must not become a local or change later.
std::span<const StartUpRow> StartUpRows() {
  // Keep UserDataRequest before GetAllCartListRequest, and UnitDataRequest before
  // BirdCoolTimeRequest. The number of rows is also the total that the loading progress is
  // measured against.
  static const std::vector<StartUpRow> rows{
      MakeStartUpRow<UserDataRequest>(),
      MakeStartUpRow<BuildingDataRequest>(),
      MakeStartUpRow<GetAllCartListRequest>(),
      MakeStartUpRow<InventoryDataRequest>(),
      MakeStartUpRow<PiggyDataRequest>(),
      MakeStartUpRow<ItemMakeListRequest>(),
      MakeStartUpRow<UnitDataRequest>(),
      MakeStartUpRow<UnitMakeListRequest>(),
      MakeStartUpRow<BirdCoolTimeRequest>(),
      MakeStartUpRow<MarketResultValueRequest>(),
      MakeStartUpRow<QueryFriendListRequest>(),
      MakeStartUpRow<ShopPurchaseListRequest>(),
      MakeStartUpRow<UserBuffDataRequest>(),
      MakeStartUpRow<FunctionPriceValueRequest>(),
      MakeStartUpRow<QueryDungeonListRequest>(),
      MakeStartUpRow<MapDataRequest>(),
      MakeStartUpRow<QueryMapInformationRequest>(),
      MakeStartUpRow<BushDataRequest>(),
      MakeStartUpRow<RewardListRequest>(),
      MakeStartUpRow<GameEventSystem::EventsDataRequest>(),
  };
  return rows;
}

}  // namespace talvora
