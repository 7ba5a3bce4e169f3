#pragma once

#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/events/EventData.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

// Everything that is stored about one player. Most fields are the messages that the client receives when it starts.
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
  MapDataResponse CartPositions;
  QueryMapResourceDataResponse MapObjects;  // resources in use or growing back, and monster groups that aren't idle
  QueryBattleStatusDataResponse Battles;
  BushDataResponse Bushes;
  RewardListResponse Rewards;
  GameEventSystem::EventsDataResponse Events;

  std::int64_t LastActionTime = 0;  // Unix seconds
  std::int64_t LastHost = 0;        // unused, but part of the stored format

  bool IsNew() const { return User.MemberNo == 0; }

  auto Fields() {
    return std::tie(LastActionTime, User, Village, Garage, Inventory, Piggies, ItemMaking, Units, UnitMaking, CoolTimes,
                    Market, Purchases, Buffs, Functions, Dungeons, CartPositions, MapObjects, Battles, Bushes, Rewards,
                    Events, LastHost);
  }
};

// The record of one of the game's characters, whom all players can visit.
class CharacterRecord final : public PlayerRecord {
 public:
  static constexpr const char* Name = "character";
};

}  // namespace talvora
