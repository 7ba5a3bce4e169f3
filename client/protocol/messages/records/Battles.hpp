#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Proto_DeployedUnit final : XDR::Message<Proto_DeployedUnit, 247606314> {
  std::int32_t Index{};  // consecutive number of the bird in this battle
  std::int32_t UnitId{};
  std::int32_t Level{};
  std::int32_t HP{};
  std::int16_t CartId{};  // table id of the cart whose buff applies to the bird
  float PosX{};
  float PosY{};
  float PosZ{};
  float RotX{};  // Euler angles in degrees
  float RotY{};
  float RotZ{};
  XDR_FIELDS(Index, UnitId, Level, HP, CartId, PosX, PosY, PosZ, RotX, RotY, RotZ)
};

struct Proto_DeployedMonster final : XDR::Message<Proto_DeployedMonster, 139037850> {
  std::int64_t ID{};  // id in the map's layout
  std::int32_t MonsterId{};
  std::int32_t HP{};
  float PosX{};
  float PosY{};
  float PosZ{};
  float RotX{};  // Euler angles in degrees
  float RotY{};
  float RotZ{};
  XDR_FIELDS(ID, MonsterId, HP, PosX, PosY, PosZ, RotX, RotY, RotZ)
};

struct Proto_BattleField final : XDR::Message<Proto_BattleField, 28581274> {
  std::int64_t ID{};
  std::int32_t GroupId{};
  std::int32_t StarCount{};   // 1 to 3 for a finished battle
  std::int32_t Rate{};        // random number that selects one of the drops
  std::int32_t RandomGold{};  // in addition to the gold in the drop
  std::vector<Proto_DeployedUnit> Units;
  std::vector<Proto_DeployedMonster> Monsters;
  XDR_FIELDS(ID, GroupId, StarCount, Rate, RandomGold, Units, Monsters)
};

struct Proto_Buff final : XDR::Message<Proto_Buff, 99937514> {
  std::int32_t BuffId{};
  std::int32_t Time{};  // end of the buff, in Unix seconds
  XDR_FIELDS(BuffId, Time)
};

struct Proto_DriverSkillInfo final : XDR::Message<Proto_DriverSkillInfo, 115267450> {
  std::int32_t DriverSkill_Id{};
  std::int64_t DriverSkill_StartTime{};
  std::int64_t DriverSkill_RegenTime{};
  XDR_FIELDS(DriverSkill_Id, DriverSkill_StartTime, DriverSkill_RegenTime)
};

struct Proto_Dungeon final : XDR::Message<Proto_Dungeon, 225890378> {
  std::int32_t MapId{};
  std::int32_t Status{};     // 0 open, else closed until RegenTime
  std::int64_t RegenTime{};  // Unix seconds
  std::int64_t StartTime{};
  XDR_FIELDS(MapId, Status, RegenTime, StartTime)
};

}  // namespace talvora
