#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Rewards.hpp"

namespace talvora {

struct Proto_Map final : XDR::Message<Proto_Map, 230255002> {
  std::int32_t MapId{};
  float X{};  // the cart's position, in world units
  float Y{};
  float Z{};
  XDR_FIELDS(MapId, X, Y, Z)
};

struct Proto_MapResourceInfo final : XDR::Message<Proto_MapResourceInfo, 193450090> {
  std::int64_t ID{};      // a resource or monster group in the map's layout
  std::int32_t Status{};  // meaning depends on the kind of object; -1 for no change
  std::uint8_t PiggyLevel{};
  std::int64_t StartTime{};
  std::int64_t EndTime{};
  std::int32_t Level{};
  bool Rare{};  // true if RewardInfo is a rare reward, which can be found from RareUnLockTime on
  std::int32_t RareUnLockTime{};
  Proto_RewardInfo RewardInfo;
  XDR_FIELDS(ID, Status, PiggyLevel, StartTime, EndTime, Level, Rare, RareUnLockTime, RewardInfo)
};

struct Proto_MapResourceInfoEx final : XDR::Message<Proto_MapResourceInfoEx, 40862938> {
  std::int64_t ID{};
  std::int32_t Status{};  // 0 ready, 1 at work, 2 complete, 3 regrowing
  std::int32_t EndTime{};
  XDR_FIELDS(ID, Status, EndTime)
};

struct Proto_Maps final : XDR::Message<Proto_Maps, 258193082> {
  std::vector<Proto_Map> Maps;
  XDR_FIELDS(Maps)
};

struct Proto_MarketItemInfo final : XDR::Message<Proto_MarketItemInfo, 112522810> {
  std::int32_t ItemId{};
  std::int32_t Amount{};
  std::int32_t CurrentPrice{};
  std::int32_t BeforePrice{};
  std::int32_t PriceEvent{};  // reason for the price change, -1 for none
  std::int32_t CashPrice{};   // gems for unlocking the item
  bool Lock{};
  std::int32_t DefaultPrice{};
  XDR_FIELDS(ItemId, Amount, CurrentPrice, BeforePrice, PriceEvent, CashPrice, Lock, DefaultPrice)
};

struct Proto_MarketUserItemInfo final : XDR::Message<Proto_MarketUserItemInfo, 42457866> {
  std::int32_t ItemId{};
  std::int32_t Amount{};
  std::int32_t Price{};  // per item
  XDR_FIELDS(ItemId, Amount, Price)
};

struct Proto_ShopPurchaseInfo final : XDR::Message<Proto_ShopPurchaseInfo, 5705194> {
  std::int32_t ShopId{};
  std::int32_t Time{};
  XDR_FIELDS(ShopId, Time)
};

}  // namespace talvora
