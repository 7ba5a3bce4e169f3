#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/records/Battles.hpp"
#include "client/protocol/messages/records/Rewards.hpp"

namespace talvora {

struct DeployUnitIntoDungeonBattleResponse final : XDR::Message<DeployUnitIntoDungeonBattleResponse, 38701194> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct DeployUnitIntoDungeonBattleRequest final : XDR::Message<DeployUnitIntoDungeonBattleRequest, 94273706> {
  using Response = DeployUnitIntoDungeonBattleResponse;
  std::int64_t Id{};
  std::int64_t UpdateTime{};  // Unix milliseconds
  std::vector<Proto_DeployedUnit> Units;
  XDR_FIELDS(Id, UpdateTime, Units)
};

struct DungeonEnterResponse final : XDR::Message<DungeonEnterResponse, 8672602> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t MapId{};
  XDR_FIELDS(ResultCode, ErrorMessage, MapId)
};

struct DungeonEnterRequest final : XDR::Message<DungeonEnterRequest, 72285114> {
  using Response = DungeonEnterResponse;
  std::int32_t MapId{};
  std::int16_t CartId{};
  XDR_FIELDS(MapId, CartId)
};

struct DungeonRegenResponse final : XDR::Message<DungeonRegenResponse, 10806826> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t MapIndex{};
  std::int32_t totalgem{};
  std::int32_t decreased_gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, MapIndex, totalgem, decreased_gem)
};

struct DungeonRegenRequest final : XDR::Message<DungeonRegenRequest, 60123770> {
  using Response = DungeonRegenResponse;
  std::int32_t MapIndex{};
  std::int64_t CurrentTime{};  // Unix seconds
  XDR_FIELDS(MapIndex, CurrentTime)
};

struct EndDungeonBattleResponse final : XDR::Message<EndDungeonBattleResponse, 98905354> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t RegenTime{};  // Unix seconds
  std::int32_t StarCount{};  // 1 to 3
  XDR_FIELDS(ResultCode, ErrorMessage, RegenTime, StarCount)
};

struct EndDungeonBattleRequest final : XDR::Message<EndDungeonBattleRequest, 88308874> {
  using Response = EndDungeonBattleResponse;
  std::int64_t Id{};
  std::int64_t Time{};  // Unix seconds
  std::vector<VerifyBattle> monsters;
  std::vector<VerifyBattle> units;
  XDR_FIELDS(Id, Time, monsters, units)
};

struct OpenDungeonDropBoxResponse final : XDR::Message<OpenDungeonDropBoxResponse, 165383914> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int16_t cartId{};
  std::int32_t itemId{};
  std::vector<Proto_RewardInfo> rewards;
  XDR_FIELDS(ResultCode, ErrorMessage, cartId, itemId, rewards)
};

struct OpenDungeonDropBoxRequest final : XDR::Message<OpenDungeonDropBoxRequest, 183688330> {
  using Response = OpenDungeonDropBoxResponse;
  std::int16_t cartId{};
  std::int32_t itemId{};
  XDR_FIELDS(cartId, itemId)
};

struct RemoveDungeonResponse final : XDR::Message<RemoveDungeonResponse, 99642506> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct RemoveDungeonRequest final : XDR::Message<RemoveDungeonRequest, 224196794> {
  using Response = RemoveDungeonResponse;
  std::int64_t battlefield{};
  XDR_FIELDS(battlefield)
};

struct StartDungeonBattleResponse final : XDR::Message<StartDungeonBattleResponse, 187846138> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct StartDungeonBattleRequest final : XDR::Message<StartDungeonBattleRequest, 35997930> {
  using Response = StartDungeonBattleResponse;
  std::int64_t Id{};
  std::int32_t Time{};  // Unix seconds
  std::vector<Proto_DeployedMonster> Monsters;
  XDR_FIELDS(Id, Time, Monsters)
};

struct UpdateDungeonMonsterStatusResponse final : XDR::Message<UpdateDungeonMonsterStatusResponse, 173681962> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct UpdateDungeonMonsterStatusRequest final : XDR::Message<UpdateDungeonMonsterStatusRequest, 30471850> {
  using Response = UpdateDungeonMonsterStatusResponse;
  std::int64_t Id{};
  std::vector<Proto_DeployedMonster> Monsters;
  std::int32_t DamageDone{};  // since the previous report, minus healing
  XDR_FIELDS(Id, Monsters, DamageDone)
};

struct UpdateDungeonUnitStatusResponse final : XDR::Message<UpdateDungeonUnitStatusResponse, 74734346> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct UpdateDungeonUnitStatusRequest final : XDR::Message<UpdateDungeonUnitStatusRequest, 119206442> {
  using Response = UpdateDungeonUnitStatusResponse;
  std::int64_t Id{};
  std::vector<Proto_DeployedUnit> Units;
  std::int32_t DamageReceived{};  // since the previous report, minus healing
  XDR_FIELDS(Id, Units, DamageReceived)
};

}  // namespace talvora
