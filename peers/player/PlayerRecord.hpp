#pragma once

#include <array>

#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/events/EventData.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "peers/server/States.hpp"

namespace talvora {

// What is true of one player. It is made of the very answers that a client gets at its start, so that whatever a
// request changes here is what the next start shows.
class PlayerRecord : public StoredState {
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
  std::int64_t LastHost = 0;        // whose village he has seen last since his game's start

  bool IsNew() const { return User.MemberNo == 0; }

  Bytes Save() const override;
  void Load(std::span<const std::uint8_t> bytes) override;

 private:
  // In the order in which they are stored. New parts go to the end: older players lack them.
  auto Parts() {
    return std::array<XDR::IMessage*, 20>{&User,       &Village, &Garage,     &Inventory, &Piggies,
                                          &ItemMaking, &Units,   &UnitMaking, &CoolTimes, &Market,
                                          &Purchases,  &Buffs,   &Functions,  &Dungeons,  &CartPlaces,
                                          &MapObjects, &Battles, &Bushes,     &Rewards,   &Events};
  }
};

// The same of a character whom the tables make everybody's neighbour. He is none of the players.
class CharacterRecord final : public PlayerRecord {
 public:
  static constexpr const char* Name = "character";
};

}  // namespace talvora
