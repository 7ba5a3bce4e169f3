#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Proto_Cart final : XDR::Message<Proto_Cart, 181002634> {
  std::int16_t CartId{};  // unique among the player's carts
  std::int16_t Master_CartId{};
  std::int8_t Type{};  // 0 none, 1 standard, 2 collect, 3 battle
  std::int8_t Master_DriverId{};
  std::int8_t Status{};  // 1 available, 2 being upgraded, 3 on autoplay, 4 upgrade complete
  std::int64_t UpgradeCompleteTime{};
  std::int64_t AutoPlayTime{};  // total duration in seconds
  std::int64_t AutoPlayCompleteTime{};
  std::int16_t BuildingUID{};  // unique id of the parking lot
  std::int16_t MapIndex{};
  std::int32_t Gem{};    // price for finishing the whole autoplay trip immediately
  std::int8_t Locked{};  // 0 if unlocked
  XDR_FIELDS(CartId, Master_CartId, Type, Master_DriverId, Status, UpgradeCompleteTime, AutoPlayTime,
             AutoPlayCompleteTime, BuildingUID, MapIndex, Gem, Locked)
};

struct Proto_CartLoaded final : XDR::Message<Proto_CartLoaded, 70088250> {
  std::int16_t LoadedId{};     // unused
  std::int8_t LoadedType{};    // 1 item, 2 piggy, 3 unit, 4 baby piggy
  std::int16_t Game_CartId{};  // Proto_Cart::CartId
  std::int16_t Master_LoadedId{};
  std::int16_t Amount{};
  XDR_FIELDS(LoadedId, LoadedType, Game_CartId, Master_LoadedId, Amount)
};

struct Proto_Piggy final : XDR::Message<Proto_Piggy, 203572538> {
  std::int32_t PiggyId{};
  std::int32_t Level{};  // 0 counts as 1
  std::int32_t Exp{};
  std::int16_t Amount{};
  XDR_FIELDS(PiggyId, Level, Exp, Amount)
};

struct Proto_PiggyGrowUp final : XDR::Message<Proto_PiggyGrowUp, 57259082> {
  std::int32_t Id{};
  std::int32_t PiggyId{};
  std::int32_t CompleteTime{};
  std::uint8_t Type{};  // 1 baby, 3 collect, 4 make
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
  std::int32_t SkillLevel{};  // 0 counts as 1
  XDR_FIELDS(UnitId, Level, Amount, SkillLevel)
};

struct Proto_UnitComplete final : XDR::Message<Proto_UnitComplete, 32096986> {
  std::uint8_t SlotNo{};
  std::int32_t UnitId{};
  std::int32_t Amount{};  // trained birds that wait to be collected
  XDR_FIELDS(SlotNo, UnitId, Amount)
};

struct Proto_UnitMake final : XDR::Message<Proto_UnitMake, 157040826> {
  std::uint8_t SlotNo{};  // 0 to 8; slot 0 is in production, the others wait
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
