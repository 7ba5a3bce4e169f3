#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Proto_Cart final : XDR::Message<Proto_Cart, 181002634> {
  std::int16_t CartId{};
  std::int16_t Master_CartId{};
  std::int8_t Type{};
  std::int8_t Master_DriverId{};
  std::int8_t Status{};
  std::int64_t UpgradeCompleteTime{};
  std::int64_t AutoPlayTime{};
  std::int64_t AutoPlayCompleteTime{};
  std::int16_t BuildingUID{};
  std::int16_t MapIndex{};
  std::int32_t Gem{};
  std::int8_t Locked{};
  XDR_FIELDS(CartId, Master_CartId, Type, Master_DriverId, Status, UpgradeCompleteTime, AutoPlayTime,
             AutoPlayCompleteTime, BuildingUID, MapIndex, Gem, Locked)
};

struct Proto_CartLoaded final : XDR::Message<Proto_CartLoaded, 70088250> {
  std::int16_t LoadedId{};
  std::int8_t LoadedType{};
  std::int16_t Game_CartId{};
  std::int16_t Master_LoadedId{};
  std::int16_t Amount{};
  XDR_FIELDS(LoadedId, LoadedType, Game_CartId, Master_LoadedId, Amount)
};

struct Proto_Piggy final : XDR::Message<Proto_Piggy, 203572538> {
  std::int32_t PiggyId{};
  std::int32_t Level{};
  std::int32_t Exp{};
  std::int16_t Amount{};
  XDR_FIELDS(PiggyId, Level, Exp, Amount)
};

struct Proto_PiggyGrowUp final : XDR::Message<Proto_PiggyGrowUp, 57259082> {
  std::int32_t Id{};
  std::int32_t PiggyId{};
  std::int32_t CompleteTime{};
  std::uint8_t Type{};
  XDR_FIELDS(Id, PiggyId, CompleteTime, Type)
};

struct Proto_PiggySellInfo final : XDR::Message<Proto_PiggySellInfo, 243512314> {
  std::int32_t PiggyId{};
  std::int16_t Amount{};
  XDR_FIELDS(PiggyId, Amount)
};

struct Proto_Unit final : XDR::Message<Proto_Unit, 247234490> {
  std::int32_t UnitId{};
  std::int32_t Level{};
  std::int32_t Amount{};
  std::int32_t SkillLevel{};
  XDR_FIELDS(UnitId, Level, Amount, SkillLevel)
};

struct Proto_UnitComplete final : XDR::Message<Proto_UnitComplete, 32096986> {
  std::uint8_t SlotNo{};
  std::int32_t UnitId{};
  std::int32_t Amount{};
  XDR_FIELDS(SlotNo, UnitId, Amount)
};

struct Proto_UnitMake final : XDR::Message<Proto_UnitMake, 157040826> {
  std::uint8_t SlotNo{};
  std::int32_t UnitId{};
  std::int32_t Amount{};
  std::int32_t StartTime{};
  std::int32_t UnitLevel{};
  XDR_FIELDS(SlotNo, UnitId, Amount, StartTime, UnitLevel)
};

struct Proto_WorkPiggy final : XDR::Message<Proto_WorkPiggy, 20300746> {
  std::int32_t MapIndex{};
  std::int32_t PiggyID{};
  std::int32_t Amount{};
  XDR_FIELDS(MapIndex, PiggyID, Amount)
};

}  // namespace talvora
