#pragma once

#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/events/EventData.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

// What is true of one player. It is made of the very answers that a client gets at its start, so that whatever a
// request changes here is what the next start shows.
class PlayerRecord : public StoredFields<PlayerRecord> {
 public:
  static constexpr const char* Name = "player";

  UserDataResponse User;
  BuildingDataResponse Village;
  GetAlllCartListResponse Garage;
  InventoryDataResponse Inventory;
  PiggyDataResponse Piggies;
  ItemMakeListResponse ItemMaking;
  UnitDataResponse Units;
  UnitMakeListResponse UnitMaking;
  BirdCoolTimeResponse CoolTimes;
  MarketResultValueResponse Market;
  ShopPurchaseListResponse Purchases;
  UserBuffDataResponse Buffs;
  FunctionPriceValueResponse Functions;
  QueryDungeonListResponse Dungeons;
  MapDataResponse CartPlaces;
  QueryMapResourceDataResponse MapObjects;  // resources at work or growing back, and monster groups that are not idle
  QueryBattleStatusDataResponse Battles;
  BushDataResponse Bushes;
  RewardListResponse Rewards;
  GameEventSystem::EventsDataResponse Events;

  std::int64_t LastActionTime = 0;  // Unix seconds
  std::int64_t LastHost = 0;        // no longer of use, but stored before whatever comes next

  bool IsNew() const { return User.MemberNo == 0; }

  auto Fields() {
    return std::tie(LastActionTime, User, Village, Garage, Inventory, Piggies, ItemMaking, Units, UnitMaking, CoolTimes,
                    Market, Purchases, Buffs, Functions, Dungeons, CartPlaces, MapObjects, Battles, Bushes, Rewards,
                    Events, LastHost);
  }
};

// The same of a character whom the tables make everybody's neighbour. He is none of the players.
class CharacterRecord final : public PlayerRecord {
 public:
  static constexpr const char* Name = "character";
};

}  // namespace talvora
