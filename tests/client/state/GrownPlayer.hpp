/*
 * Fills one message for each start-up request, so that tests can load a large account without a
 * server. The constructor takes most ids from the master tables, which therefore have to be loaded
 * before it runs, and its parameters set the size of the biggest lists. Answers then hands out
 * pointers to the finished messages. MakeRecord does the work for records whose fields can only be
 * reached through Visit.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/ScriptValues.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/events/EventData.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"

namespace talvora {

// Creates a record from the values of its fields, in their order.
template <class Record, class... Values>
Record MakeRecord(Values... values) {
  Record record;
  // Casting the const away is allowed because the record itself isn't const. The static_cast also
  // converts each value to the field's type, so a value that is too large is cut without a
  // warning.
  const auto set = []<class Field>(const Field& field, auto value) {
    const_cast<Field&>(field) = static_cast<Field>(value);  // messages only give const access to their fields
  };
  // Fields and values are expanded side by side. A call with more or fewer values than the record
  // has fields doesn't compile.
  record.Visit([&](const auto&... fields) { (set(fields, values), ...); });
  return record;
}

// The responses to the start-up requests of a player who has played for a long time, in their order. They are made from
// the loaded tables.
struct GrownPlayer {
  // The ids have to match the data below: the map is the one in the map list, and cart 3 is among
  // the carts 1 to 5.
  static constexpr std::int32_t MapId = 2, CartId = 3, Now = 1'700'000'000;

  UserDataResponse User;
  BuildingDataResponse Buildings;
  GetAlllCartListResponse Carts;
  InventoryDataResponse Inventory;
  PiggyDataResponse Piggies;
  ItemMakeListResponse ItemMaking;
  UnitDataResponse Units;
  UnitMakeListResponse UnitMaking;
  BirdCoolTimeResponse CoolTimes;
  MarketResultValueResponse Market;
  QueryFriendListResponse Friends;
  ShopPurchaseListResponse Purchases;
  UserBuffDataResponse Buffs;
  FunctionPriceValueResponse Functions;
  QueryDungeonListResponse Dungeons;
  MapDataResponse Maps;
  QueryMapInformationResponse MapInformation;
  BushDataResponse Bushes;
  RewardListResponse Rewards;
  GameEventSystem::EventsDataResponse Events;

  // The pointers refer to members of this object, so it has to outlive their use. A new message
  // must be added here at the position of its request.
  std::vector<const XDR::IMessage*> Answers() const {
    return {&User,       &Buildings, &Carts,          &Inventory, &Piggies,   &ItemMaking, &Units,
            &UnitMaking, &CoolTimes, &Market,         &Friends,   &Purchases, &Buffs,      &Functions,
            &Dungeons,   &Maps,      &MapInformation, &Bushes,    &Rewards,   &Events};
  }

  explicit GrownPlayer(std::int32_t buildings = 200, std::int32_t kinds = 1000, std::int32_t friends = 100) {
    User.MemberNo = 42;
    User.Level = 20;
    User.Gold = 5000;
    User.Gem = 300;
    User.WorldIndex = MapId;
    User.CartId = CartId;

    // The first round adds one building per row, later rounds only add decorations. The number is
    // checked between rounds, so the list can become longer than requested: 60 rows with 25
    // decorations give 60, 85 and so on up to 210 for a request of 200. Asking for more buildings
    // than there are rows needs a decoration in the tables.
    for (std::int32_t round = 0; std::ssize(Buildings.BuildingList) < buildings; ++round)
      for (const auto& [id, row] : BuildingRows().BuildingDatas()) {
        if (round > 0 && !row->IsDeco()) continue;
        Proto_Building building;
        // The list's size before the insertion plus one gives unique ids that start at 1.
        building.UID = static_cast<std::uint16_t>(Buildings.BuildingList.size() + 1);
        building.BuildingId = static_cast<std::uint16_t>(id);
        building.Level = 1;
        building.SlotCount = 4;
        Buildings.BuildingList.push_back(building);
      }

    // Finds the lowest cart id in the tables, which must contain at least one cart.
    std::int32_t cartRow = 1;
    while (!CartRows().GetCart(cartRow)) ++cartRow;
    for (std::int16_t id = 1; id <= 5; ++id) {
      Proto_Cart cart;
      cart.CartId = id;
      cart.Master_CartId = static_cast<std::int16_t>(cartRow);
      cart.Type = 1;
      cart.Status = 1;
      Carts.Carts.push_back(cart);
      Proto_CartLoaded cargo;
      cargo.LoadedType = 1;
      cargo.Game_CartId = id;
      // This is the first id of the material list below. The amount equals the cart's id, so every
      // cart carries a different load.
      cargo.Master_LoadedId = 10'000;
      cargo.Amount = id;
      Carts.Loadeds.push_back(cargo);
    }

    // The three lists start 10,000 ids apart, so more than 10,000 kinds would make them overlap.
    for (std::int32_t id = 0; id < kinds; ++id) {
      Inventory.MaterialList.push_back(MakeRecord<Proto_UserInventoryItem>(10'000 + id, 5, 0));
      Inventory.ProductList.push_back(MakeRecord<Proto_UserInventoryItem>(20'000 + id, 5, 0));
      Inventory.ItemList.push_back(MakeRecord<Proto_UserInventoryItem>(30'000 + id, 1, Now + 86'400));
    }
    for (const std::int32_t id : PiggyRows().GetPiggyIdListByPiggyType(PiggyType::MAKE))
      Piggies.MakeList.push_back(MakeRecord<Proto_Piggy>(id, 2, 5, 3));
    Piggies.GrowUpList.push_back(MakeRecord<Proto_PiggyGrowUp>(7, 1, Now + 600, 4));
    for (const auto& unit : UnitRows().GetUnitList())
      Units.UnitList.push_back(MakeRecord<Proto_Unit>(unit->GetId(), 2, 10, 0));
    // This time is in milliseconds, unlike the others. The factor is 64 bits wide because the
    // product, 1.7 trillion, doesn't fit into 32 bits.
    CoolTimes.CoolTime_Bird1 = Now * std::int64_t{1000};

    Friends.Friends.resize(friends);
    for (std::int32_t index = 0; index < friends; ++index) Friends.Friends[index].UserID = 1000 + index;
    Purchases.ShopPurchaseData.push_back(MakeRecord<Proto_ShopPurchaseInfo>(7, Now));
    Functions.Values.push_back(MakeRecord<Proto_FunctionPriceValue>(1, 2, Now));
    Maps.Maps.Maps.push_back(MakeRecord<Proto_Map>(MapId, 1, 2, 3));
    Rewards.Rewards.push_back(MakeRecord<Proto_Reward>(5, Now));
    for (const auto& achievement : AchievementRows().GetAchievementDataWithType(AchievementType::Permanently)) {
      GameEventSystem::GameEvent& event = Events.Events.GameEventData.emplace_back();
      // The event is already in the list, so the serial numbers start at 1.
      event.Serial = static_cast<std::int32_t>(Events.Events.GameEventData.size());
      event.ID = achievement->ID;
      event.Type = GameEventSystem::EventTypes::Achievement;
      // The variable ties the event to its achievement. Its value is widened explicitly, so that
      // it is written as a 64-bit integer.
      WriteVariable(event.LocalVariables.values, "AchievementId", std::int64_t{event.ID});
    }
    Events.ActionHistory.Actions = {MakeRecord<GameEventSystem::ActionRecord>(3, 1, 5),
                                    MakeRecord<GameEventSystem::ActionRecord>(3, 1, 6)};
  }
};

}  // namespace talvora
