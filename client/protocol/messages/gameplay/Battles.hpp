/*
 * Declares the messages about battles: starting one, deploying units, updating monsters and units,
 * ending, registering the end time and removing. The requests carry the data, and most responses
 * hold just ResultCode and ErrorMessage; the status query, the end time and the driver skill
 * return more. Times don't share one unit: DeployUnitIntoBattleRequest uses Unix milliseconds and
 * the others Unix seconds, some in 32 bits and some in 64.
 */
#pragma once

#include "client/protocol/Map.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Battles.hpp"

namespace talvora {

// An element of UpdateBattleFieldRequest, which can therefore update several battlefields at once,
// each with its own time.
struct BattleFieldInfo final : XDR::Message<BattleFieldInfo, 139399290> {
  std::int64_t ID{};
  std::int32_t Time{};  // Unix seconds
  XDR_FIELDS(ID, Time)
};

struct DeployUnitIntoBattleResponse final : XDR::Message<DeployUnitIntoBattleResponse, 71579482> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct DeployUnitIntoBattleRequest final : XDR::Message<DeployUnitIntoBattleRequest, 105906442> {
  using Response = DeployUnitIntoBattleResponse;
  std::int64_t ID{};
  // A thousand times the value that StartBattleRequest has for the same moment: 1700000000 there
  // is 1700000000000 here, which doesn't fit in 32 bits. Convert before comparing the two.
  std::int64_t UpdateTime{};  // Unix milliseconds
  std::vector<Proto_DeployedUnit> Units;
  XDR_FIELDS(ID, UpdateTime, Units)
};

struct EndBattleResponse final : XDR::Message<EndBattleResponse, 228991626> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

// Tells only which battle ended and when; the hp and skill figures travel in
// RegisterBattleEndTimeRequest.
struct EndBattleRequest final : XDR::Message<EndBattleRequest, 267876170> {
  using Response = EndBattleResponse;
  std::int64_t ID{};
  std::int32_t Time{};  // Unix seconds
  XDR_FIELDS(ID, Time)
};

struct QueryBattleStatusDataResponse final : XDR::Message<QueryBattleStatusDataResponse, 221691530> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  // Look entries up by key; their order need not follow BattleFieldIDs in the request.
  XDR::Map<std::int64_t, Proto_BattleField> BattleFields;  // by unique id of the monster group
  XDR_FIELDS(ResultCode, ErrorMessage, BattleFields)
};

struct QueryBattleStatusDataRequest final : XDR::Message<QueryBattleStatusDataRequest, 109419738> {
  using Response = QueryBattleStatusDataResponse;
  std::int32_t mapIndex{};
  std::vector<std::int64_t> BattleFieldIDs;
  XDR_FIELDS(mapIndex, BattleFieldIDs)
};

// Declared ahead of VerifyBattle, which keeps a list of these.
struct VerifySkill final : XDR::Message<VerifySkill, 61001770> {
  std::int32_t skillid{};
  // A float holds whole numbers exactly only up to 16777216, so larger damage may be rounded.
  float skilldamage{};
  XDR_FIELDS(skillid, skilldamage)
};

// Serves for monsters and units alike. Nothing inside says which of the two it is; that follows
// from the list of RegisterBattleEndTimeRequest it is put in.
struct VerifyBattle final : XDR::Message<VerifyBattle, 8763546> {
  std::int32_t id{};
  // Has to be tracked as a maximum while the battle runs: hp of 800, then 950, then 300 is
  // reported as 950, not as the final 300.
  std::int32_t hp{};  // the highest value during the battle
  std::vector<VerifySkill> skills;
  XDR_FIELDS(id, hp, skills)
};

struct RegisterBattleEndTimeResponse final : XDR::Message<RegisterBattleEndTimeResponse, 189947994> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  // The default 0 is outside this range, so it shows that no star count was filled in.
  std::int32_t StarCount{};  // 1 to 3
  std::int32_t RandomRate{};
  std::int32_t RandomGold{};
  XDR_FIELDS(ResultCode, ErrorMessage, StarCount, RandomRate, RandomGold)
};

struct RegisterBattleEndTimeRequest final : XDR::Message<RegisterBattleEndTimeRequest, 63519290> {
  using Response = RegisterBattleEndTimeResponse;
  std::int64_t ID{};
  // Same unit as EndBattleRequest::Time but twice as wide, so copying it there narrows the value.
  std::int64_t EndTime{};  // Unix seconds
  std::vector<VerifyBattle> monsters;
  std::vector<VerifyBattle> units;
  XDR_FIELDS(ID, EndTime, monsters, units)
};

struct RemoveBattleResponse final : XDR::Message<RemoveBattleResponse, 27569690> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct RemoveBattleRequest final : XDR::Message<RemoveBattleRequest, 169246586> {
  using Response = RemoveBattleResponse;
  std::int64_t battlefield{};
  XDR_FIELDS(battlefield)
};

struct StartBattleResponse final : XDR::Message<StartBattleResponse, 256324218> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct StartBattleRequest final : XDR::Message<StartBattleRequest, 140108474> {
  using Response = StartBattleResponse;
  std::int64_t ID{};
  std::int32_t Time{};  // Unix seconds
  std::int32_t Level{};
  // The same record as in UpdateMonsterStatusRequest, so the monsters at the start and their later
  // updates share one layout.
  std::vector<Proto_DeployedMonster> Monsters;
  XDR_FIELDS(ID, Time, Level, Monsters)
};

struct UpdateBattleFieldResponse final : XDR::Message<UpdateBattleFieldResponse, 223006970> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct UpdateBattleFieldRequest final : XDR::Message<UpdateBattleFieldRequest, 43313338> {
  using Response = UpdateBattleFieldResponse;
  std::vector<BattleFieldInfo> fields;
  XDR_FIELDS(fields)
};

struct UpdateMonsterStatusResponse final : XDR::Message<UpdateMonsterStatusResponse, 91946922> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct UpdateMonsterStatusRequest final : XDR::Message<UpdateMonsterStatusRequest, 186379178> {
  using Response = UpdateMonsterStatusResponse;
  std::int64_t ID{};
  std::vector<Proto_DeployedMonster> Monsters;
  // A difference and not a total, and it can be negative: 300 damage and 500 healing since the
  // last report give -200. The net damage of a battle is the sum of its reports, so one that is
  // lost or counted twice changes the result.
  std::int32_t DamageDone{};  // since the previous report, minus healing
  XDR_FIELDS(ID, Monsters, DamageDone)
};

struct UpdateUnitStatusResponse final : XDR::Message<UpdateUnitStatusResponse, 89990410> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct UpdateUnitStatusRequest final : XDR::Message<UpdateUnitStatusRequest, 180975514> {
  using Response = UpdateUnitStatusResponse;
  std::int64_t ID{};
  std::vector<Proto_DeployedUnit> Units;
  // The count has to start again at 0 after each report. Hits of 100 and then 50 are sent as 100
  // and 50; sending 100 and 150 would count the first hit twice.
  std::int32_t DamageReceived{};  // since the previous report, minus healing
  XDR_FIELDS(ID, Units, DamageReceived)
};

struct UseDriverSkillResponse final : XDR::Message<UseDriverSkillResponse, 193124970> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  // A single record, in keeping with the one UnitId and one SkillId of the request.
  Proto_DriverSkillInfo info;
  XDR_FIELDS(ResultCode, ErrorMessage, info)
};

struct UseDriverSkillRequest final : XDR::Message<UseDriverSkillRequest, 100011802> {
  using Response = UseDriverSkillResponse;
  std::int32_t UnitId{};
  std::int32_t SkillId{};
  std::int64_t StartTime{};  // Unix seconds
  XDR_FIELDS(UnitId, SkillId, StartTime)
};

}  // namespace talvora
