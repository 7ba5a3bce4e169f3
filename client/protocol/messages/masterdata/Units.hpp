/*
 * Carries three unit tables, each with a request and a response. Master_Unit describes a unit as
 * such, while the two upgrade tables have rows per level and refer to the unit by UnitId. A full
 * picture of a unit therefore joins rows from several replies, which are separate messages with a
 * Version of their own. Each reply wraps a table struct whose vector holds the rows.
 */
#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

// The table mixes units with monsters and bosses, and Tier tells them apart. Code that wants just
// units has to filter for Tier 0; Role does not help, since it describes the way of fighting and
// also has a value for obstacles.
struct Master_Unit final : XDR::Message<Master_Unit, 74673402> {
  std::int32_t UnitId{};
  std::string UnitName;
  std::int32_t Role{};  // 1 tank, 2 short range, 3 long range, 4 wide range, 5 healer, 6 obstacle
  std::int32_t Tier{};  // 0 unit, 1 monster, 2 boss, 3 dungeon boss, 4 single monster
  std::int32_t UnitGoldstar{};
  std::int32_t UnitLevelMax{};
  std::int32_t Skill{};
  std::string UnitString;
  float ShadowScale{};
  std::string ShadowCenter;
  std::string DriverSkillCoolEffect;
  std::string DriverSkillReadyEffect;
  std::string DriverSkillCastEffect;
  std::string DieEffect;
  float UnitSize{};
  XDR_FIELDS(UnitId, UnitName, Role, Tier, UnitGoldstar, UnitLevelMax, Skill, UnitString, ShadowScale, ShadowCenter,
             DriverSkillCoolEffect, DriverSkillReadyEffect, DriverSkillCastEffect, DieEffect, UnitSize)
};

// A row belongs to a unit and a skill level together, so a unit with five skill levels takes five
// rows. UnitId alone does not identify a row.
struct Master_UnitDriverSkillUpgrade final : XDR::Message<Master_UnitDriverSkillUpgrade, 25420938> {
  std::int32_t UnitId{};
  std::int32_t UnitSkillLevel{};
  std::int32_t BuildingLevel{};
  std::int32_t UpgradeItemId{};
  std::int32_t UpgradeItemCount{};
  std::int32_t DriverUpgradeGoldStar{};
  std::int32_t DriverSkillStr{};
  float UI_SkillRange{};
  std::int32_t UI_SkillAbt{};
  std::int32_t UseGoldStar{};
  std::int32_t UseUnitCount{};
  std::int32_t Skill{};
  std::string SkillName;
  std::string Description;
  std::string Description2;
  std::int32_t RewardExp{};
  XDR_FIELDS(UnitId, UnitSkillLevel, BuildingLevel, UpgradeItemId, UpgradeItemCount, DriverUpgradeGoldStar,
             DriverSkillStr, UI_SkillRange, UI_SkillAbt, UseGoldStar, UseUnitCount, Skill, SkillName, Description,
             Description2, RewardExp)
};

struct Master_UnitDriverSkillUpgrades final : XDR::Message<Master_UnitDriverSkillUpgrades, 215203386> {
  std::vector<Master_UnitDriverSkillUpgrade> Data;
  XDR_FIELDS(Data)
};

struct Master_Units final : XDR::Message<Master_Units, 43078858> {
  std::vector<Master_Unit> Data;
  XDR_FIELDS(Data)
};

// Values that change with the level are here and not in Master_Unit. A lookup has to match both
// UnitId and UnitLevel: unit 3 at level 2 and unit 3 at level 4 are different rows with their own
// strength, hit points and prices.
struct Master_UnitUpgrade final : XDR::Message<Master_UnitUpgrade, 183594106> {
  std::int32_t UnitId{};
  std::int32_t UnitLevel{};
  float CoolTime{};
  std::int32_t UnitStr{};
  std::int32_t UnitHp{};
  float UnitSpeed{};
  float UnitAgility{};
  std::int32_t UnitMakingPrice{};
  std::int32_t UnitMakingTime{};
  std::int32_t Complete_Price{};
  std::int32_t UnitMakingCount{};
  std::int32_t BuildingLevel{};
  std::int32_t UnitUpgradeResorces{};
  std::int32_t UnitUpgradePrice{};
  std::int32_t UnitScore{};
  float Auto_UnitLevelValue{};
  std::string UnitFileName;
  std::string DriverFileName;
  std::string UnitSound;
  std::int32_t RewardExp{};
  // Integers and floats alternate in places, so keep this order equal to the declarations when a
  // member is added or moved.
  XDR_FIELDS(UnitId, UnitLevel, CoolTime, UnitStr, UnitHp, UnitSpeed, UnitAgility, UnitMakingPrice, UnitMakingTime,
             Complete_Price, UnitMakingCount, BuildingLevel, UnitUpgradeResorces, UnitUpgradePrice, UnitScore,
             Auto_UnitLevelValue, UnitFileName, DriverFileName, UnitSound, RewardExp)
};

struct Master_UnitUpgrades final : XDR::Message<Master_UnitUpgrades, 49935754> {
  std::vector<Master_UnitUpgrade> Data;
  XDR_FIELDS(Data)
};

struct UnitDriverSkillUpgradeMasterDataResponse final
    : XDR::Message<UnitDriverSkillUpgradeMasterDataResponse, 15846010> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_UnitDriverSkillUpgrades Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

// Response ties the request to its reply at compile time; a caller needs no second type argument
// to know what comes back.
struct UnitDriverSkillUpgradeMasterDataRequest final
    : XDR::Message<UnitDriverSkillUpgradeMasterDataRequest, 166699994> {
  using Response = UnitDriverSkillUpgradeMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct UnitMasterDataResponse final : XDR::Message<UnitMasterDataResponse, 246828282> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Units Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct UnitMasterDataRequest final : XDR::Message<UnitMasterDataRequest, 145976554> {
  using Response = UnitMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct UnitUpgradeMasterDataResponse final : XDR::Message<UnitUpgradeMasterDataResponse, 95086026> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_UnitUpgrades Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct UnitUpgradeMasterDataRequest final : XDR::Message<UnitUpgradeMasterDataRequest, 260865946> {
  using Response = UnitUpgradeMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
