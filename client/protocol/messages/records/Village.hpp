#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Proto_Building final : XDR::Message<Proto_Building, 211950954> {
  std::uint16_t UID{};
  std::uint16_t BuildingId{};
  std::uint8_t Level{};
  std::uint8_t Status{};
  std::uint8_t Rotate{};     // quarter turns
  std::int8_t X{};           // column on the village grid
  std::int8_t Y{};           // row on the village grid
  std::uint8_t SlotCount{};  // unlocked work slots
  std::int32_t Variable{};   // end of the construction or upgrade, in Unix seconds
  XDR_FIELDS(UID, BuildingId, Level, Status, Rotate, X, Y, SlotCount, Variable)
};

struct Proto_BushItemBox final : XDR::Message<Proto_BushItemBox, 21949786> {
  std::uint16_t UID{};
  std::uint16_t BushItemBoxId{};
  std::int8_t X{};  // column on the village grid
  std::int8_t Y{};  // row on the village grid
  XDR_FIELDS(UID, BushItemBoxId, X, Y)
};

struct Proto_Flowerpot final : XDR::Message<Proto_Flowerpot, 205050522> {
  std::int64_t UserID{};
  std::string Nickname;
  std::int32_t Level{};
  XDR_FIELDS(UserID, Nickname, Level)
};

struct Proto_FunctionPriceValue final : XDR::Message<Proto_FunctionPriceValue, 180616682> {
  std::int32_t FunctionId{};
  std::int32_t PriceUseCount{};  // uses at the first price, on the local day of LastUseTime
  std::int32_t LastUseTime{};    // Unix seconds
  XDR_FIELDS(FunctionId, PriceUseCount, LastUseTime)
};

struct Proto_FunctionValue final : XDR::Message<Proto_FunctionValue, 227040410> {
  std::int64_t Value1{};  // unique id of a resource on the map
  std::int32_t Value2{};  // table id of the piggy sent there, 0 when piggies are called back
  XDR_FIELDS(Value1, Value2)
};

struct Proto_ItemComplete final : XDR::Message<Proto_ItemComplete, 83237226> {
  std::uint8_t SlotNo{};
  std::uint16_t BuildingUID{};
  std::int32_t ItemId{};
  std::int32_t Amount{};  // finished items that wait to be collected
  XDR_FIELDS(SlotNo, BuildingUID, ItemId, Amount)
};

struct Proto_ItemMake final : XDR::Message<Proto_ItemMake, 247162250> {
  std::uint8_t SlotNo{};  // 0 to 8; slot 0 is in production, the others wait
  std::uint16_t BuildingUID{};
  std::uint8_t PiggyLevel{};
  std::int32_t ItemId{};  // 0 for an empty slot
  std::int32_t Amount{};
  std::int32_t StartTime{};  // Unix seconds, 0 while waiting
  XDR_FIELDS(SlotNo, BuildingUID, PiggyLevel, ItemId, Amount, StartTime)
};

struct Proto_MoveItem final : XDR::Message<Proto_MoveItem, 50663482> {
  std::int8_t Type{};  // 1 item, 4 baby piggy
  std::int16_t Master_LoadedId{};
  std::int16_t Amount{};
  XDR_FIELDS(Type, Master_LoadedId, Amount)
};

struct Proto_Slot final : XDR::Message<Proto_Slot, 58543370> {
  std::int8_t SlotId{};
  std::int8_t Status{};  // 0 free, 1 sold, 2 for sale
  std::int64_t RegisterTime{};
  std::int64_t Seller{};
  std::string SellerNickName;
  std::int64_t Purchaser{};
  std::string PurchaserNickName;
  std::int16_t ItemId{};
  std::int16_t Amount{};
  std::int32_t Price{};
  std::int8_t IsAdvertise{};  // 1 if advertised
  XDR_FIELDS(SlotId, Status, RegisterTime, Seller, SellerNickName, Purchaser, PurchaserNickName, ItemId, Amount, Price,
             IsAdvertise)
};

struct Proto_UserInventoryItem final : XDR::Message<Proto_UserInventoryItem, 12308346> {
  std::int32_t Id{};
  std::int32_t Amount{};
  std::int32_t ExpireTime{};  // Unix seconds; disposable items only
  XDR_FIELDS(Id, Amount, ExpireTime)
};

}  // namespace talvora
