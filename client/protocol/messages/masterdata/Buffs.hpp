/*
 * Defines the messages that fetch the buff and skill tables. A request carries a Version string
 * and names its reply type through the Response alias; the reply carries a result code, an error
 * text, a Version and a list message with one struct per table row. Numeric members start at zero
 * and strings start empty, so a newly built message has defined contents. XDR_FIELDS repeats the
 * members in declaration order, and a new member has to be added there too or the macro does not
 * see it.
 */
#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_Buff final : XDR::Message<Master_Buff, 162614426> {
  std::int32_t BuffId{};
  // The codes jump from 2 to 100, so treat them as keys or switch cases, not as array indexes.
  std::int32_t Type{};     // 1 experience, 2 cart speed, 100 gathering speed, 101 unit attack, 102 unit ability
  std::int32_t Value01{};  // percent
  std::int32_t Value02{};
  std::int32_t Icon{};  // shown on the main display unless 0
  std::int32_t Overlap{};
  // With 5400 seconds left, {0} is 1 and {1} is 30 here; with 150 seconds left, Text02 gets 2 and
  // 30. The same placeholder stands for a different unit in each text.
  std::string Text01;  // text key for an hour or more: {0} hours, {1} minutes
  std::string Text02;  // text key for less than an hour: {0} minutes, {1} seconds
  std::string IconName;
  XDR_FIELDS(BuffId, Type, Value01, Value02, Icon, Overlap, Text01, Text02, IconName)
};

struct Master_Buffs final : XDR::Message<Master_Buffs, 15538858> {
  std::vector<Master_Buff> Data;
  XDR_FIELDS(Data)
};

struct BuffMasterDataResponse final : XDR::Message<BuffMasterDataResponse, 238502954> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  // The rows sit one level down, inside the list message, so they are reached as Data.Data.
  Master_Buffs Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

// The alias ties the request to its reply at compile time, so the response struct has to be
// declared first.
struct BuffMasterDataRequest final : XDR::Message<BuffMasterDataRequest, 89578282> {
  using Response = BuffMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_SkillBase final : XDR::Message<Master_SkillBase, 131056250> {
  std::int32_t SkillID{};
  std::string Comment;
  std::int32_t ApplyType{};  // 1 target, 2 ground, 3 none
  std::int32_t TargetType{};
  std::int32_t TargettingID{};
  float Range{};
  std::int32_t DPS{};
  std::int32_t MaxTargetCount{};
  std::int32_t AutoReflectDamageHealAmount{};
  float CoolTime{};
  std::string CastingSound;
  // A value of a;b names two effects, so split it before looking up a name.
  std::string CastingEffect;  // names separated by ;
  float CastingEffectTime{};
  std::int32_t CastingEffectLink{};     // 1 top, 2 bottom, 3 attack, 4 damage, 5 shadow
  std::string CastingEffectLinkOffset;  // x;y;z
  // Five numbered groups start here, each with the same five members in the same order. They are
  // separate members, not a vector, so code that walks them has to name each group.
  std::int32_t HitBulletSwitch1{};      // 1 hit, 2 projectile
  std::int32_t HitBulletID1{};
  float HitBulletTime1{};
  float HitBulletBaseAngle1{};   // degrees
  std::string HitBulletOffset1;  // x;y;z
  std::int32_t HitBulletSwitch2{};
  std::int32_t HitBulletID2{};
  float HitBulletTime2{};
  float HitBulletBaseAngle2{};
  std::string HitBulletOffset2;
  std::int32_t HitBulletSwitch3{};
  std::int32_t HitBulletID3{};
  float HitBulletTime3{};
  float HitBulletBaseAngle3{};
  std::string HitBulletOffset3;
  std::int32_t HitBulletSwitch4{};
  std::int32_t HitBulletID4{};
  float HitBulletTime4{};
  float HitBulletBaseAngle4{};
  std::string HitBulletOffset4;
  std::int32_t HitBulletSwitch5{};
  std::int32_t HitBulletID5{};
  float HitBulletTime5{};
  float HitBulletBaseAngle5{};
  std::string HitBulletOffset5;
  std::string Icon;
  XDR_FIELDS(SkillID, Comment, ApplyType, TargetType, TargettingID, Range, DPS, MaxTargetCount,
             AutoReflectDamageHealAmount, CoolTime, CastingSound, CastingEffect, CastingEffectTime, CastingEffectLink,
             CastingEffectLinkOffset, HitBulletSwitch1, HitBulletID1, HitBulletTime1, HitBulletBaseAngle1,
             HitBulletOffset1, HitBulletSwitch2, HitBulletID2, HitBulletTime2, HitBulletBaseAngle2, HitBulletOffset2,
             HitBulletSwitch3, HitBulletID3, HitBulletTime3, HitBulletBaseAngle3, HitBulletOffset3, HitBulletSwitch4,
             HitBulletID4, HitBulletTime4, HitBulletBaseAngle4, HitBulletOffset4, HitBulletSwitch5, HitBulletID5,
             HitBulletTime5, HitBulletBaseAngle5, HitBulletOffset5, Icon)
};

struct Master_SkillBases final : XDR::Message<Master_SkillBases, 4504378> {
  std::vector<Master_SkillBase> Data;
  XDR_FIELDS(Data)
};

// Unlike the buff and skill rows, this one is not held by a list message in this header and is
// registered on its own.
struct Master_SkillBuffDebuff final : XDR::Message<Master_SkillBuffDebuff, 178679626> {
  std::int32_t BuffDebuffId{};
  std::int32_t BuffDebuffType{};
  std::int32_t SuccessRate{};  // percent
  float ApplyFactor{};         // percent
  float Time{};                // seconds
  // With Time 10 and ApplyRate 2, repetitions are 2 seconds apart within a 10 second effect. Test
  // for 0 before dividing Time by this value.
  float ApplyRate{};           // seconds between repetitions, 0 to apply only once
  std::string BuffDebuffEffect;
  std::int32_t BuffDebuffEffectLink{};
  std::string BuffDebuffEffectLinkOffset;  // x;y;z
  std::string BuffDebuffSound;
  std::int32_t Renewal{};  // unless 0, a new buff replaces a running one
  XDR_FIELDS(BuffDebuffId, BuffDebuffType, SuccessRate, ApplyFactor, Time, ApplyRate, BuffDebuffEffect,
             BuffDebuffEffectLink, BuffDebuffEffectLinkOffset, BuffDebuffSound, Renewal)
};

struct SkillBaseDataResponse final : XDR::Message<SkillBaseDataResponse, 229674154> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_SkillBases Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct SkillBaseDataRequest final : XDR::Message<SkillBaseDataRequest, 60002602> {
  using Response = SkillBaseDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
